/*
 * Tests the static DeviceInfo by giving it a device whose answers can be set. The constructor
 * installs an Odd and Dispose resets the static state, so each test begins without cached facts.
 * The tests change the properties of that device and read four facts at once through Ask, which
 * shows which are replaced by neutral values, cached or overridden.
 */
using Quellin.Halvex.Core.Tests;

namespace Quellin.Halvex.Web.Tests;

public sealed class DeviceInfoTests : IDisposable
{
    readonly Frames frames = new();
    readonly Odd device = new();

    public DeviceInfoTests() => DeviceInfo.InitializeWithCustomImplementation(device);

    public void Dispose()
    {
        // The state is static and would outlive this test, so both the override and the installed
        // device have to go.
        DeviceInfo.OverrideIsTablet = null;
        DeviceInfo.Reset();
        frames.Dispose();
    }

    [Fact]
    public void Unknown_facts_of_a_device_have_neutral_values_and_are_read_again()
    {
        // All four facts are unusable at first: -5 becomes 0, while the locale that throws and the
        // empty id become "Unknown". Such values are not cached, so the second Ask finds the real
        // ones.
        Assert.Equal((0, "Unknown", "Unknown", FormFactor.Unknown), Ask());
        Assert.Equal(4, frames.Log.Count);
        Assert.Equal("Error Quellin.Halvex.Web.Tests.DeviceInfoTests+Odd.DeviceMemoryMB returned negative value.", frames.Log[0]);
        device.Memory = 8;
        device.Locale = "sv-SE";
        device.Id = "id";
        device.Form = FormFactor.Desktop;
        Assert.Equal((8, "sv-SE", "id", FormFactor.Desktop), Ask());
        Assert.Equal(0, ScreenInfo.Width);
        Assert.Equal("Error ScreenInfo.Width threw an exception.", frames.Log[^1]);
    }

    [Fact]
    public void Only_facts_that_can_change_are_read_again()
    {
        device.Memory = 8;
        device.Locale = "sv-SE";
        device.Id = "id";
        device.Form = FormFactor.Desktop;
        // This first read caches the usable facts. Of the changes below only the locale is seen,
        // so the memory stays 8 and not 9.
        Ask();
        device.Memory = 9;
        device.Locale = "nb-NO";
        device.Id = "other";
        device.Form = FormFactor.Phone;
        Assert.Equal((8, "nb-NO", "id", FormFactor.Desktop), Ask());
    }

    [Fact]
    public void An_override_wins_over_the_device()
    {
        device.Form = FormFactor.Phone;
        Assert.Equal((FormFactor.Phone, FormFactor.Phone), (DeviceInfo.FormFactor, EngineUtilDeviceInfo.FormFactor));
        EngineUtilDeviceInfo.OverrideIsTablet = true;
        Assert.Equal((FormFactor.Tablet, FormFactor.Tablet), (DeviceInfo.FormFactor, EngineUtilDeviceInfo.FormFactor));
        EngineUtilDeviceInfo.OverrideClientId = ClientId.Kindle;
        Assert.Equal(ClientId.Kindle, EngineUtilDeviceInfo.ClientId);
        EngineUtilDeviceInfo.OverrideClientId = null;
        // Without its own override the client id follows the form factor, which is still forced to
        // tablet although the device says phone.
        Assert.Equal(ClientId.AndroidTablet, EngineUtilDeviceInfo.ClientId);
    }

    static (double, string, string, FormFactor) Ask() =>
        (DeviceInfo.DeviceMemoryMB, DeviceInfo.LocaleCode, DeviceInfo.DeviceUniqueIdentifier, DeviceInfo.FormFactor);

    sealed class Odd() : DeviceInfoWrapper(new DeviceInfoDefault())
    {
        /// <summary>
        /// The starting values are all unusable, and a locale of null makes LocaleCode throw.
        /// </summary>
        public double Memory { get; set; } = -5;
        public string? Locale { get; set; }
        public string Id { get; set; } = "";
        public FormFactor Form { get; set; } = FormFactor.NoValue;

        public override double DeviceMemoryMB => Memory;
        public override string LocaleCode => Locale ?? throw new NotSupportedException();
        public override string DeviceUniqueIdentifier => Id;
        public override FormFactor FormFactor => Form;
        public override int ScreenWidth => throw new NotSupportedException();
    }
}
