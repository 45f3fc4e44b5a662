// List, Dictionary, Math and Path are the game's own, as in client/.
global using System;
global using System.Numerics;
global using System.Text;
global using Engine;
global using Game;
global using Kyv;
global using Quoll;
global using Quoll.Collections;
global using Math = Quoll.Math;
global using Path = Quoll.Path;
