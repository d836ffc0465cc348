using System.IO;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Stores calls in text files.</summary>
public sealed class FileTrackStorage(string path, TokenProtector protector)
    : FileJobStorage<JsonTrackCall>(Path.Combine(path, "trackCalls"), "TrackCalls", new TrackJobSerializer(protector));

/// <summary>Stores the newest calls in the preferences.</summary>
/// <param name="storagePrefix">The beginning of all keys.</param>
public sealed class PreferencesTrackStorage(IPreferences preferences, string storagePrefix, TokenProtector protector)
    : PreferencesJobStorage<JsonTrackCall>(preferences, $"{storagePrefix}PreferencesTrackStorage-", new TrackJobSerializer(protector));
