namespace Quellin.Framework;

/// <summary>An immediate popup takes the screen from whatever is there; the others wait for those of their own kind.</summary>
public enum PopupPriority { LOW, NORMAL, IMMEDIATE }

/// <summary>How a popup comes and goes. Scaling fades, too.</summary>
public enum PopupAnimation { NONE, SCALE, FADE }
