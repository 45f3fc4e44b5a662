// List, Dictionary, Math, Path and Monitor are the game's own. System.Collections.Generic is therefore imported
// nowhere but where its interfaces are needed inside Quoll.Collections; elsewhere name its types in full.
global using System;
global using System.Collections;
global using System.Numerics;
global using Engine;
global using Game;
global using Kyv;
global using Quoll;
global using Quoll.Collections;
