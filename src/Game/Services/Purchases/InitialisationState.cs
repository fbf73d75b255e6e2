/*
 * Names the stages of opening a store; the default value is NotInitialized.
 */
namespace Lumavale.Services;

public enum InitialisationState { Failed = -1, NotInitialized, Initializing, Finalizing, Initialized }
