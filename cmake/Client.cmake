# The client's layers, each standing only on those before it.
layer(libs)
layer(core libs)
layer(datagen core emulator)
