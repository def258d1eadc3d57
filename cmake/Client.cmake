# The client's layers, each standing only on those before it.
layer(libs)
layer(host libs emulator)
layer(core host)
layer(tessel core)
layer(ui tessel)
layer(distribute ui)  # the editions' own modules
layer(datagen core emulator)
