# The client's layers, each standing only on those before it.
layer(libs)
layer(host libs emulator)
layer(core host)
layer(tessel core)
layer(distribute tessel)
layer(datagen core emulator)
