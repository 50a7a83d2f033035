/*
 * Shows what a piece has gained by comparing its data from before and after the rise. onEnable
 * works out the signs and the two attribute lists first, because the row renderers read them by
 * index. Each attribute row then plays its animation slightly later than the one above.
 */
import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { type PropRow, type SignTag, UI_VQArtifactUpView } from "../../../res/ui/VQAntique";
import { FUIBase } from "../../manager/FGUI";
import { type AttrPair, VQPropTbl } from "../../tbl";
import { showSignRow } from "../VQAntique/antiqueLook";
import { showArtifactStar, VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";

/** Four frames at 24 a second. */
const ROW_APART_MS = (1000 * 4) / 24;
const UP = 2;

/**
 * An attribute that is missing from the list counts as 0, so one that is new after the rise shows
 * its full value as gain.
 */
const valueIn = (list: readonly AttrPair[], key: string): number =>
  list.find((pair) => pair[0] === key)?.[1] ?? 0;

/** A piece has risen: its newest mark, and what each attribute gains. */
export class VQArtifactUpView extends FUIBase<UI_VQArtifactUpView> {
  static override ui = UI_VQArtifactUpView;
  override closesOnMask = true;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  private signs: number[] = [];
  private hasNewSign = false;
  private before: AttrPair[] = [];
  private after: AttrPair[] = [];

  override onEnable([before, after]: [before: OneArtifactData, after: OneArtifactData]): void {
    const { ui } = this;
    ui.m_icon.url = VQAntiqueMgr.inst.getIcon(after.id);
    ui.m_banner.text = after.isAwakening && !before.isAwakening ? "开光成功" : "升星成功";
    showArtifactStar(ui.m_stars, after, true);
    this.signs = after.signs;
    this.hasNewSign = after.signs.length > before.signs.length;
    const then = VQAntiqueMgr.getArtifactPropOffset(before);
    this.after = VQAntiqueMgr.getArtifactPropOffset(after).filter(
      ([key, value]) => value > valueIn(then, key),
    );
    // Built from the filtered list, so both lists hold the same keys in the same order.
    this.before = this.after.map(([key]) => [key, valueIn(then, key)]);
    ui.m_list_sign.itemRenderer = (index, cell) => this.onSignRender(index, cell);
    ui.m_list_sign.numItems = this.signs.length;
    ui.m_list_prop.itemRenderer = (index, cell) => this.onPropRender(index, cell);
    ui.m_list_prop.numItems = this.after.length;
    // A small step can be too little for a whole point.
    ui.m_gains.visible = this.after.length > 0;
  }

  onSignRender(index: number, cell: SignTag): void {
    showSignRow(this.signs, index, cell, this.hasNewSign);
  }

  onPropRender(index: number, cell: PropRow): void {
    const [key] = this.after[index];
    const gain = Math.max(0, valueIn(this.after, key) - valueIn(this.before, key));
    const unit = VQPropTbl.getCfg(key)?.unit;
    cell.m_title.text = VQPropTbl.getName(key);
    // Attributes with a unit are kept in hundredths: a gain of 250 with the unit % reads +2.5%,
    // and without a unit +250.
    cell.m_value.text = `+${unit ? `${gain / 100}${unit}` : gain}`;
    cell.m_arrow.selectedIndex = UP;
    // Rows 0, 1 and 2 start at about 0, 167 and 333 ms. The cell may be disposed of by then, and
    // must not be played.
    timer.once(index * ROW_APART_MS, cell, () => cell.isDisposed || cell.m_rise.play());
  }
}
