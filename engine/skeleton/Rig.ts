import { Container, Matrix } from "pixi.js";
import { type Box, layoutOf, type Still } from "../res/drawing";
import type { PuppetMotion, PuppetPiece, PuppetTrack } from "../res/puppet";
import { Surface } from "../res/Surface";
import { valueAt } from "./keys";

const RADIANS = Math.PI / 180;
const SPARE_SIDE = 108;

interface Joint {
  piece: PuppetPiece;
  carrier: Joint | undefined;
  matrix: Matrix;
  alpha: number;
  /** A bare joint has none until its slot is filled. */
  shown?: { holder: Container; surface: Surface };
}

/** The pictures put into slots; null empties one. */
export type SlotPictures = ReadonlyMap<string, Still | null>;

/**
 * One view of a puppet on the screen. Its pieces lie flat in one container, because `z` orders them
 * whoever carries them; each gets the product of its carriers' matrices.
 */
export class Rig {
  readonly container = new Container({ sortableChildren: true });
  /** The root first, and every carrier before what it carries. */
  private readonly joints = new Map<string, Joint>();

  /** Without slots it shows its pieces whatever the slots hold. */
  constructor(
    pieces: readonly PuppetPiece[],
    private readonly hasSlots = true,
  ) {
    this.addJoint({ name: "root", x: 0, y: 0, z: 0 });
    const add = (piece: PuppetPiece): void => {
      if (this.joints.has(piece.name)) return;
      const carrier = pieces.find(({ name }) => name === piece.parent);
      if (carrier) add(carrier);
      this.addJoint(piece);
    };
    pieces.forEach(add);
  }

  get isDrawn(): boolean {
    for (const { shown } of this.joints.values()) if (shown && !shown.surface.isDrawn) return false;
    return true;
  }

  matrixOf(name: string): Matrix | undefined {
    return this.joints.get(name)?.matrix;
  }

  /** What fills a slot that no piece is named after stands as an icon in the middle of the height. */
  addSpareSlots(slots: SlotPictures, height: number): void {
    if (!this.hasSlots) return;
    const fit = [-SPARE_SIDE / 2, -SPARE_SIDE / 2, SPARE_SIDE, SPARE_SIDE] as const;
    for (const name of slots.keys()) this.addJoint({ name, x: 0, y: -height / 2, z: 1000, fit });
  }

  /** A piece that hangs on the root, unless there is one of its name. */
  private addJoint(piece: PuppetPiece): void {
    if (this.joints.has(piece.name)) return;
    const carrier = this.joints.get(piece.parent ?? "root") ?? this.joints.get("root");
    this.joints.set(piece.name, { piece, carrier, matrix: new Matrix(), alpha: 1 });
  }

  /** Gives every piece its picture, sharp at a scale. */
  dress(slots: SlotPictures, detail: number): void {
    for (const joint of this.joints.values()) {
      const { piece } = joint;
      const picture = this.pictureOf(piece, slots);
      if (!picture) {
        joint.shown?.surface.clear();
        continue;
      }
      const { surface } = (joint.shown ??= this.hold(piece));
      surface.detail = detail;
      surface.show(picture, ...areaOf(picture, piece.fit));
    }
  }

  /** What `dress` would show, from the back to the front, and where the last pose has put it. */
  picturesWith(slots: SlotPictures): (Readonly<Joint> & { picture: Still })[] {
    return [...this.joints.values()]
      .sort((a, b) => a.piece.z - b.piece.z)
      .flatMap((joint) => {
        const picture = this.pictureOf(joint.piece, slots);
        return picture ? { ...joint, picture } : [];
      });
  }

  pose({ tracks }: PuppetMotion, seconds: number): void {
    for (const joint of this.joints.values()) {
      move(joint, tracks[joint.piece.name], seconds);
      if (!joint.shown) continue;
      joint.shown.holder.setFromMatrix(joint.matrix);
      joint.shown.holder.alpha = joint.alpha;
    }
  }

  /** Lets go of the textures. The container is its node's to destroy. */
  release(): void {
    for (const { shown } of this.joints.values()) shown?.surface.clear();
  }

  private pictureOf(piece: PuppetPiece, slots: SlotPictures): Still | null | undefined {
    if (!this.hasSlots) return piece.picture;
    if (piece.partOf && this.isReplaced(piece.partOf, slots)) return undefined;
    return slots.has(piece.name) ? slots.get(piece.name) : piece.picture;
  }

  private isReplaced(slot: string, slots: SlotPictures): boolean {
    return slots.has(slot) && slots.get(slot)?.key !== this.joints.get(slot)?.piece.picture?.key;
  }

  private hold({ z, glows }: PuppetPiece): NonNullable<Joint["shown"]> {
    const holder = this.container.addChild(new Container({ zIndex: z }));
    if (glows) holder.blendMode = "add";
    const surface = new Surface({
      add: (sprite) => holder.addChild(sprite),
      remove: (sprite) => sprite.destroy(),
    });
    return { holder, surface };
  }
}

/** Scale, turn, then move; and all that in the carrier's space. */
function move(joint: Joint, track: PuppetTrack | undefined, seconds: number): void {
  const { piece, carrier, matrix } = joint;
  const turn = valueAt(track?.rotate, seconds, 0) * RADIANS;
  const scaleX = valueAt(track?.scaleX, seconds, 1);
  const scaleY = valueAt(track?.scaleY, seconds, 1);
  const sin = Math.sin(turn);
  const cos = Math.cos(turn);
  const x = piece.x + valueAt(track?.x, seconds, 0);
  const y = piece.y + valueAt(track?.y, seconds, 0);
  matrix.set(cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY, x, y);
  joint.alpha = valueAt(track?.alpha, seconds, 1) * (carrier?.alpha ?? 1);
  if (carrier) matrix.prepend(carrier.matrix);
}

export function areaOf(picture: Still, fit: Box | undefined): Box {
  const own = layoutOf(picture);
  if (!fit) return own;
  const scale = Math.min(fit[2] / own[2], fit[3] / own[3]);
  const [width, height] = [own[2] * scale, own[3] * scale];
  return [fit[0] + (fit[2] - width) / 2, fit[1] + (fit[3] - height) / 2, width, height];
}
