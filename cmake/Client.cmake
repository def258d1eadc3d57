# The client's layers, each standing only on those before it.
find_package(simdjson REQUIRED)
layer(libs simdjson::simdjson)
find_package(CURL REQUIRED)
layer(host libs emulator CURL::libcurl)
layer(core host)
layer(tessel core)
layer(ui tessel)
layer(distribute ui)  # the editions' own modules
layer(datagen core emulator)
