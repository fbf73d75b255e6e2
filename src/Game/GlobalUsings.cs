global using Lumavale.Engine;
global using Lumavale.Framework;
global using Lumavale.Screens.Hub;
global using Lumavale.Match3;
