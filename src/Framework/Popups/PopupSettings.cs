namespace Quellin.Framework;

/// <summary>An immediate popup replaces the visible one. The others are queued by priority.</summary>
public enum PopupPriority { LOW, NORMAL, IMMEDIATE }

/// <summary>How a popup appears and disappears. SCALE also fades.</summary>
public enum PopupAnimation { NONE, SCALE, FADE }
