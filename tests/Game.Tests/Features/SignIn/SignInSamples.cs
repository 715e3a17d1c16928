/*
 * Supplies pictures of the sign-in screens. Two samples open a dialog for one fixed row of the
 * sign-in list, and a sheet plays sixteen days under a test clock, then shoots the seventeenth
 * before signing, after it and after the confirming press.
 */
namespace Game.Tests.Features;

static class SignInSamples
{
    static SignInData Day => Client.SignIn.SignInList![26];

    [SampleOf(typeof(SignInItemDialog))] static void Detail() => SignInItemDialog.Show(Day);
    [SampleOf(typeof(SignInGetDialog))] static void Signed() => SignInGetDialog.Show(Day, new(Day.Reward), new(Day.Reward));

    [Sheet]
    static void SignInMonth(Studio studio)
    {
        var clock = new TestClock { Time = new(2024, 3, 1, 12, 0, 0) };
        var stage = studio.SignIn(Account.New, clock);
        for (int day = 1; day < 17; day++)
        {
            // Leaving out days 9 and 13 gives fourteen signed days and two gaps to make up.
            if (day is not (9 or 13)) Client.SignIn.SignIn(null);
            stage.Run();
            stage.Pass(clock, TimeSpan.FromDays(1));
        }
        Client.SignIn.ContinuedRewardList![3].GetSignInReward(null);
        SignInDialog.Show();
        studio.Run(2);
        studio.Shoot("today");
        stage.Press("签到");
        studio.Run(1);
        studio.Shoot("signed");
        stage.Press("确定");
        studio.Run(1);
        studio.Shoot("a day to make up");
    }
}
