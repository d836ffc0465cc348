using Quellin.Look;

namespace Quellin.Game.Tests;

public class ProfilePictureTests
{
    readonly ProfilePicture picture = new(100);

    [Theory]
    [InlineData("1007", 0, Avatar.Bruno)]
    [InlineData("1007", 31, Avatar.Milo)]
    [InlineData("somebody", 0, Avatar.Blank)]
    public void A_guest_has_the_face_of_his_numbers_last_digit(string uid, long platformUid, Avatar face)
    {
        new ProfilePictureHelper(null!, new(), null!).RequestProfilePicture(uid, platformUid, LoginPlatform.GUEST, picture);
        Assert.Equal(face, picture.Avatar);
    }

    [Fact]
    public async Task A_photograph_comes_from_the_server_unless_somebody_else_is_shown_by_then()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        game.Stage.Root.Add(picture);
        var helper = game.Get<ProfilePictureHelper>();
        helper.RequestProfilePicture(new User { uid = "-5" }, picture);
        await game.Until(() => picture.Image != null);
        helper.RequestProfilePicture(new User { uid = "-6" }, picture);
        helper.RequestProfilePicture(new User(isBot: true), picture);
        await game.Run(2);
        Assert.Null(picture.Image);
    }
}
