import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { OneArtifactData } from "../../../message/game/OneArtifactData";
import { type PropRow, type SignTag, UI_VQArtifactUpView } from "../../../res/ui/VQAntique";
import { FUIBase } from "../../manager/FGUI";
import { type AttrPair, VQPropTbl } from "../../tbl";
import { showAntiqueSign } from "../VQAntique/antiqueLook";
import { showArtifactStar, VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";

/** Four frames at 24 a second. */
const ROW_APART_MS = (1000 * 4) / 24;
const MULTIPLIER_SHOWN_MS = 1000;
const UP = 2;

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
    this.before = VQAntiqueMgr.getArtifactPropOffset(before);
    this.after = VQAntiqueMgr.getArtifactPropOffset(after);
    ui.m_list_sign.itemRenderer = (index, cell) => this.onSignRender(index, cell);
    ui.m_list_sign.numItems = this.signs.length;
    ui.m_list_prop.itemRenderer = (index, cell) => this.onPropRender(index, cell);
    ui.m_list_prop.numItems = Math.max(this.before.length, this.after.length);
  }

  onSignRender(index: number, cell: SignTag): void {
    showAntiqueSign(this.signs[index], cell);
    cell.m_mult.visible = true;
    if (!this.hasNewSign || index !== this.signs.length - 1) return;
    const hide = () => cell.isDisposed || (cell.m_mult.visible = false);
    cell.m_t0.play(() => timer.once(MULTIPLIER_SHOWN_MS, cell, hide));
  }

  onPropRender(index: number, cell: PropRow): void {
    const [key] = this.before.at(index) ?? this.after[index];
    const valueIn = (list: AttrPair[]) => list.find((pair) => pair[0] === key)?.[1] ?? 0;
    const gain = Math.max(0, valueIn(this.after) - valueIn(this.before));
    const unit = VQPropTbl.getCfg(key)?.unit;
    cell.m_title.text = VQPropTbl.getName(key);
    cell.m_value.text = `+${unit ? `${gain / 100}${unit}` : gain}`;
    cell.m_arrow.selectedIndex = UP;
    timer.once(index * ROW_APART_MS, cell, () => cell.isDisposed || cell.m_rise.play());
  }
}
