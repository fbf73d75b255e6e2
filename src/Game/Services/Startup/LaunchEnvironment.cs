/*
 * Chooses the environment whose name QonversionStartup sends on as text.
 */
namespace Lumavale.Services;

public enum LaunchEnvironment { Development, Production }
