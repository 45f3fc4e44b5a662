global using System;
global using Engine;
global using Quoll;
global using Xunit;
global using Path = System.IO.Path;
