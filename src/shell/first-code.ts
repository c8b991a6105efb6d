// Android has all code in the package and reads it once a screen needs it. A home-screen widget needs none of it.
export {};
