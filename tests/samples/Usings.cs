global using System;
global using System.IO;
global using Engine;
global using Quoll;
global using Xunit;
global using Path = System.IO.Path;
