global using System;
global using System.Collections.Generic;
global using System.Linq;
global using System.Numerics;
global using Engine;
global using Tests;
global using Xunit;
