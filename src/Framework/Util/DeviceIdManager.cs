namespace Quellin.Framework;

/// <summary>By what the server knows this computer's guest. It is kept in two places, for whoever loses it loses his account.</summary>
public sealed class DeviceIdManager(IKeltraVendorIdService vendorIds)
{
    public string GetDeviceId()
    {
        string filed = vendorIds.ReadFromFile();
        string[] known = [filed, vendorIds.ReadFromKeychain(), vendorIds.ReadFromKeychainIdfv()];
        string id = Array.Find(known, IsDeviceIdValid) ?? Guid.NewGuid().ToString();
        if (id != filed) vendorIds.WriteToFile(id);
        vendorIds.WriteToKeychain(id);
        return id;
    }

    static bool IsDeviceIdValid(string id) => Guid.TryParse(id, out _);
}
