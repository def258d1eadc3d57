# The client's layers, each standing only on those before it.
layer(libs)
