import { clock } from "../../../../engine";
import { VQFlipBone } from "../../../res/ui/VQFlipFootball";
import type { VQGachaAddTbl } from "../../tbl";
import { FilpBase } from "./FilpBase";
import { FilpCollision } from "./FilpCollision";
import type { Thing } from "./field";

/** Drawn larger than it is hit, so that a graze still feels like one. */
const DRAWN = 1.6;
/** He snaps small bones in passing; one of this size throws him back. */
const UNYIELDING = 130;
const SWAY = { ms: 2600, way: 9 };

export const thingURL = (name: string): string => `dynamic/slingshot/${name}.png`;

/** A bone, or whatever else floats in the dog's way. */
export class FilpBone extends FilpBase<VQFlipBone> {
  readonly row: VQGachaAddTbl;
  private readonly phase: number;

  constructor(
    thing: Thing,
    private readonly onHit: (bone: FilpBone, other: FilpCollision) => void,
  ) {
    super(VQFlipBone.create());
    const { row, x, y, side } = thing;
    this.row = row;
    this.phase = x + y;
    const { m_icon, m_effect } = this.ui;
    m_icon.url = thingURL(row.showpic);
    m_icon.scale = (side * DRAWN) / m_icon.width;
    m_effect.scale = m_icon.scale;
    const hardness = Math.min(1, (side / UNYIELDING) ** 5);
    const body = { localx: x, localy: y, width: side, height: side, hardness };
    this.collision = new FilpCollision(body);
    this.follow();
  }

  override onCollision(other: FilpCollision): void {
    this.onHit(this, other);
  }

  /** It is gone, but for the word that it makes. */
  burst(word: string): void {
    const { ui } = this;
    this.collision.destory();
    ui.m_desc.text = word;
    ui.m_t0.play(() => ui.dispose());
  }

  override follow(): void {
    super.follow();
    const turn = ((clock.elapsed + this.phase * 7) / SWAY.ms) * 2 * Math.PI;
    this.ui.m_icon.offsetY = Math.sin(turn) * SWAY.way;
  }
}
