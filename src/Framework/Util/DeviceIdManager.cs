namespace Quellin.Framework;

/// <summary>The id by which the server recognises a guest account. It is stored in several places, because losing it means losing the account.</summary>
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
