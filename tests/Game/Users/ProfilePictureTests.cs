/*
 * Checks that a guest's avatar follows from his ids, and that a photo arriving late does not
 * replace the picture of the player shown since.
 */
using Quellin.Look;

namespace Quellin.Game.Tests;

public class ProfilePictureTests
{
    readonly ProfilePicture picture = new(100);

    [Theory]
    [InlineData("1007", 0, Avatar.Bruno)]
    [InlineData("1007", 31, Avatar.Milo)]
    [InlineData("somebody", 0, Avatar.Blank)]
    public void The_picture_of_a_guest_is_derived_from_the_user_id(string uid, long platformUid, Avatar face)
    {
        // The services passed as null are not needed for a guest, whose face is found without a
        // download.
        new ProfilePictureHelper(null!, new(), null!).RequestProfilePicture(uid, platformUid, LoginPlatform.GUEST, picture);
        Assert.Equal(face, picture.Avatar);
    }

    [Fact]
    public async Task A_late_photo_is_not_shown_for_another_player()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        game.Stage.Root.Add(picture);
        var helper = game.Get<ProfilePictureHelper>();
        helper.RequestProfilePicture(new User { uid = "-5" }, picture);
        await game.Until(() => picture.Image != null);
        // This photo is still loading when the bot takes its place. The image must be null
        // afterwards, so the first photo is cleared and the second is dropped.
        helper.RequestProfilePicture(new User { uid = "-6" }, picture);
        helper.RequestProfilePicture(new User(isBot: true), picture);
        await game.Run(2);
        Assert.Null(picture.Image);
    }
}
