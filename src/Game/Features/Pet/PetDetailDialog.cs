/*
 * Declares the dialog for one pet, with Show as its entry.
 */
namespace GameUI;

/// <summary>A pet's page.</summary>
public sealed class PetDetailDialog : DialogUI
{
    public static void Show(PetInfo pet) => throw new NotImplementedException();
}
