namespace Quellin.Game;

/// <summary>A copy of a player's picture, which travels while the seats are laid out anew.</summary>
public sealed class DummyProfileController : SeatPicture
{
    public DummyProfileController(SeatPicture original)
    {
        SetProfileImage(original.Face);
        SetTurnWins(original.TurnWins);
        SetColoredImages(original.Color);
    }

    public void SetProfileImage(ProfilePicture profileImage)
    {
        Face.Show(profileImage.Avatar);
        Face.Image = profileImage.Image;
    }
}
