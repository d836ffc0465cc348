using System.Text;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>By what the server knows this computer's guest. It is kept in two places, for whoever loses it loses his account.</summary>
public sealed class DeviceIdManager(DataFolder folder, Preferences preferences)
{
    const string File = "device-id", Key = "Halvex_Core_EngineUtil_DeviceInfo_DeviceUniqueIdentifierKey";

    public string GetDeviceId()
    {
        string kept = preferences.Get(Key, ""), copy = Encoding.UTF8.GetString(folder.Read(File) ?? []);
        string id = IsDeviceIdValid(kept) ? kept : IsDeviceIdValid(copy) ? copy : Guid.NewGuid().ToString();
        if (id != copy) folder.Write(File, Encoding.UTF8.GetBytes(id));
        preferences.Set(Key, id);
        return id;
    }

    static bool IsDeviceIdValid(string id) => Guid.TryParse(id, out _);
}
