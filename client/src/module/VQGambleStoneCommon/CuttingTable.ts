import { Skeleton, timer, tweenMs } from "../../../../engine";
import { onDark } from "../../../res/ui/VQCommon";
import type { CuttingStage, SignMark } from "../../../res/ui/VQGambleStoneAuction";
import type { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { ItemMgr } from "../item/ItemMgr";
import { isGoodSign } from "../VQGambleStone/rules";
import {
  knockStep,
  playKnock,
  showJade,
  STONE_SKELETON,
  type StonePictures,
  swapSlots,
} from "./stoneKnock";

/** The hammer comes down so long after it was lifted. */
export const HIT_MS = 260;
const SCALE = 1.15;
const JOLT = { pixels: 14, ms: 260 };
const SOUND = { knock: 30032, jade: 30033 };

/** Draws a list of so many places with the signs that have come. The newest pops in. */
export function drawSigns(
  marks: { setData(data: number[], draw: (sign: number, cell: SignMark) => void): unknown },
  signs: readonly number[],
  places: number,
  newest = -1,
): void {
  let at = 0;
  const all = Array.from({ length: places }, (_, n) => signs[n] ?? 0);
  marks.setData(all, (sign, cell) => {
    cell.m_kind.selectedPage = sign === 0 ? "none" : isGoodSign(sign) ? "good" : "bad";
    if (at++ === newest) cell.m_t0.play();
  });
}

/** The bench of a cutting window: the stone, its worth and its signs. */
export class CuttingTable {
  readonly sk = new Skeleton(STONE_SKELETON);
  private worth: number | undefined;

  constructor(
    private readonly ui: CuttingStage,
    private readonly owner: FUIBase,
    private readonly pictures: StonePictures,
    private readonly places: number,
  ) {
    ui.m_sk.addChild(this.sk);
    this.sk.scaleX = this.sk.scaleY = SCALE;
    ui.m_coin.url = ItemMgr.getItemIcon("GOLD");
  }

  /** As it lies there now. Without a worth nobody knows it before the first knock. */
  lay(signs: readonly number[], worth: number | undefined): void {
    const picture = knockStep(signs.length)?.picture ?? 1;
    swapSlots(this.sk, picture, this.pictures);
    if (signs.length < this.places) this.sk.play(0, false);
    else showJade(this.sk, this.owner);
    this.tell(signs, worth);
  }

  /** The hammer falls; what it has brought shows when it lands. */
  knock(signs: readonly number[], worth: number, landed?: () => void): void {
    playKnock(this.sk, this.owner, signs.length, this.pictures);
    timer.once(HIT_MS, this.owner, () => {
      const isLast = signs.length >= this.places;
      SoundUtils.ins.playSoundById(isLast ? SOUND.jade : SOUND.knock);
      tweenMs.from(this.ui.m_bench, { offsetY: JOLT.pixels }, JOLT.ms, { owner: this.owner });
      this.tell(signs, worth, signs.length - 1);
      landed?.();
    });
  }

  private tell(signs: readonly number[], worth: number | undefined, newest = -1): void {
    const { ui, worth: before } = this;
    const change = (worth ?? 0) - (before ?? 0);
    this.worth = worth;
    ui.m_worth.text = worth === undefined ? "？" : String(worth);
    drawSigns(ui.m_signs, signs, this.places, newest);
    if (newest < 0) return;
    ui.m_change.text = before === undefined ? "" : change > 0 ? `+${change}` : String(change);
    ui.m_change.color = change < 0 ? onDark.lacking : onDark.gain;
    ui.m_t0.play();
  }
}
