# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
layer(host libs emulator)
layer(core host)
layer(tessel core)
layer(ui tessel)
layer(distribute ui)  # the editions' own modules
layer(datagen core emulator)
