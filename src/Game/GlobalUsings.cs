global using Lumavale.Async;
global using Lumavale.Backend;
global using Lumavale.Engine;
global using Lumavale.Framework;
global using Lumavale.Match3;
global using Lumavale.Screens.Hub;
global using Lumavale.Utilities;
