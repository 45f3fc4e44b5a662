global using System;
global using System.Collections.Generic;
global using System.Linq;
global using System.Numerics;
global using Engine;
global using Quoll;
global using Math = System.Math;
global using Path = System.IO.Path;
