using System.Numerics;

namespace Farlane.Characters;

/// <summary>A rider with face and machine. They are two meshes, so that the game can flash each by itself.</summary>
public sealed class BossFigure(Figure figure, Machine machine)
{
    /// <summary>Nothing of a piece bends, so its triangles may be long.</summary>
    const float LongestEdge = .5f;

    public Skeleton Skeleton => figure.Skeleton;
    public Machine Machine => machine;

    /// <summary>The rider's mesh has these joints behind the skeleton's bones.</summary>
    public Piece[] Face { get; } = [.. machine.Pieces.Where(piece => piece.IsRiders)];

    /// <summary>The joints of the machine's mesh. The first carries all others.</summary>
    public Piece[] Body { get; } = [.. machine.Pieces.Where(piece => !piece.IsRiders)];

    public static Model CarveAlone(Piece piece, float coarseness)
        => Sculptor.Carve(piece.Solids, piece.Solids, new Skeleton(), LongestEdge, coarseness);

    public Model CarveRider(float coarseness)
    {
        Solid[] all = [.. figure.Solids, .. Face.Concat(machine.Clothes).SelectMany(piece => piece.Solids)];
        Model Carve(Piece piece) => Sculptor.Carve(piece.Solids, all, new Skeleton(), LongestEdge, coarseness);
        Model Wear(Piece piece) => piece.IsCloth
            ? new Gown(piece, Face).Drape(Sculptor.Carve(piece.Solids, all, new Skeleton(), coarseness: coarseness))
            : TiedTo((int)piece.Bone!.Value, Carve(piece));

        return Model.Join(Skeleton,
        [
            Sculptor.Carve(figure.Solids, all, Skeleton, coarseness: coarseness),
            .. Face.Select((piece, index) => TiedTo(Skeleton.Count + index, Carve(piece))),
            .. machine.Clothes.Select(Wear),
        ]);
    }

    /// <summary>Its pieces turn against each other, so none may leave out what another one hides at rest.</summary>
    public Model CarveVehicle(float coarseness)
        => Model.Join(new Skeleton(), [.. Body.Select((piece, index) => TiedTo(index, CarveAlone(piece, coarseness)))]);

    static Model TiedTo(int joint, Model model)
    {
        Array.Fill(model.Joints, ((byte)joint, (byte)0, (byte)0, (byte)0));
        Array.Fill(model.Weights, Vector4.UnitX);
        return model;
    }
}
