using System.Text;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>What a device says about whose it is, and where it remembers that. What it doesn't know is an empty text.</summary>
public interface IKeltraVendorIdService
{
    string ReadFromFile();
    void WriteToFile(string vendorId);
    string ReadFromKeychain();
    void WriteToKeychain(string vendorId);
    string GetAdvertisementId();
    string ReadFromKeychainIdfv();
    bool CanOpenUrl(string url);
    void OpenUrl(string url);
}

/// <summary>The form for computers: the preferences stand in for the keychain, and no vendor or advertiser has numbered the machine.</summary>
public sealed class KeltraVendorIdService(DataFolder folder, Preferences preferences, Stage stage) : IKeltraVendorIdService
{
    const string File = "device-id", Key = "Halvex_Core_EngineUtil_DeviceInfo_DeviceUniqueIdentifierKey";

    public string ReadFromFile() => Encoding.UTF8.GetString(folder.Read(File) ?? []);
    public void WriteToFile(string vendorId) => folder.Write(File, Encoding.UTF8.GetBytes(vendorId));
    public string ReadFromKeychain() => preferences.Get(Key, "");
    public void WriteToKeychain(string vendorId) => preferences.Set(Key, vendorId);
    public string GetAdvertisementId() => "";
    public string ReadFromKeychainIdfv() => "";
    public bool CanOpenUrl(string url) => Browser.Accepts(url);
    public void OpenUrl(string url) => stage.Browser.Open(url);
}
