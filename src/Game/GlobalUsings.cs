// Only the ground floor is known everywhere; a file names whatever else it uses.
global using Lumavale.Async;
global using Lumavale.Engine;
global using Lumavale.Framework;
global using Lumavale.Localisation;
global using Lumavale.UI;
global using Lumavale.Utilities;
