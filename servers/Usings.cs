global using System;
global using System.Collections.Generic;
global using Engine;
global using Game;
global using Kyv;
