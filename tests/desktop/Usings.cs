global using System;
global using System.IO;
global using System.Numerics;
global using Engine;
global using Tests;
global using Xunit;
