/*
 * On test devices EEA forces asking and NotEEA prevents it.
 */
namespace Lumavale.Services;

public enum CmpDebugGeography { Disabled, EEA, NotEEA }
