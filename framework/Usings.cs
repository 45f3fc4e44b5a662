// List, Dictionary, Math and Path are the framework's own. System.Collections.Generic is therefore imported nowhere but
// where its interfaces are needed inside Quoll.Collections; elsewhere name its types in full. For what System.Math
// offers, ask the number types: int.Max, float.Clamp, int.Abs.
global using System;
global using System.Collections;
global using System.Numerics;
global using System.Text;
global using Engine;
global using Game;
global using Quoll.Collections;
global using Math = Quoll.Math;
global using Path = Quoll.Path;
