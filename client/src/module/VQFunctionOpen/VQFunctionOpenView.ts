import "./VQEffectScrollEffect";

import { type PointLike, runCallback, type UIObject } from "../../../../engine";
import { SoundEnum, UILayerType } from "../../../message/enums";
import { UI_VQFunctionOpenView } from "../../../res/ui/VQFunctionOpen";
import { FUIBase } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";
import { mergePairs } from "../item/rules";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { closeAfterFlight } from "../VQFly/closeAfterFlight";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { functionIconUrl } from "./functionIconUrl";
import { OpenRewards } from "./OpenRewards";
import { type Opening, VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/** The others are scrolled to, and the last that is seen is cut: a sign that there are more. */
const ROWS_IN_VIEW = 5;
/** Half a row. */
const CUT = 68;
/** The paper's own height, and what it keeps free above and below the words together. */
const PAPER = { height: 860, margins: 224 };

/** Announces what has opened. When it is dismissed, each icon flies to its function's entrance. */
export class VQFunctionOpenView extends FUIBase<UI_VQFunctionOpenView> {
  static override ui = UI_VQFunctionOpenView;
  override layerType = UILayerType.PopUp;
  override openSoundId = SoundEnum.VQ_FUNCTION_OPEN;
  declare data: Opening | undefined;

  private get rows(): VQFunctionOpenTbl[] {
    const { id = 0, ids = [id] } = this.data ?? {};
    return ids.flatMap((one) => VQFunctionOpenTbl.getCfg(one) ?? []);
  }

  override onAwake(): void {
    this.ui.m_btn_operate.onClick(this, this.dismiss);
    this.ui.m_mask.onClick(this, this.dismiss);
  }

  override onEnable(_opening?: Opening): void {
    const { ui, rows } = this;
    const [first] = rows;
    const due = rows.filter(({ id }) => OpenRewards.isDue(id));
    const rewards = mergePairs(due.flatMap(({ reward }) => reward ?? []));
    ui.m_count.selectedPage = rows.length > 1 ? "several" : "one";
    ui.m_icon.url = functionIconUrl(first);
    ui.m_name.text = nameOf(first);
    ui.m_desc.text = first?.descr ?? "";
    ui.m_several.setData(rows.length > 1 ? rows : [], (row, cell) => {
      cell.m_icon.url = functionIconUrl(row);
      cell.m_title.text = nameOf(row);
      cell.m_text.text = row.descr ?? "";
    });
    ui.m_several.resizeToFit(Math.min(rows.length, ROWS_IN_VIEW));
    if (rows.length > ROWS_IN_VIEW) ui.m_several.height -= CUT;
    ui.m_reward.visible = rewards.length > 0;
    ui.m_list.show(rewards);
    const needed = Math.ceil(ui.m_words.height) + PAPER.margins;
    ui.m_paper.height = rows.length > 1 ? Math.max(PAPER.height, needed) : PAPER.height;
    ui.m_bgEffect.unrollTo(ui.m_paper.height);
    ui.m_btn_operate.title = rewards.length > 0 ? "收下" : "知道了";
    ui.m_bgEffect.play();
    ui.m_t0.play();
    closeByItself(this, this.dismiss);
  }

  /** However it was closed. */
  override onDisable(): void {
    if (this.data) VQFunctionOpenMgr.ins.endPopup(this.data);
  }

  private dismiss(): void {
    const { data: record, ui } = this;
    // It opens while the player taps away at something else: such a tap must not close it unread.
    if (!record || ui.m_t0.playing || ui.alpha === 0) return;
    const list = ui.m_several.localToGlobalRect();
    const starts = this.rows.map(({ id }, at) => {
      const from = middleOf(ui.m_several.cells.at(at)?.m_icon ?? ui.m_icon);
      // What he has not scrolled to leaves from the edge of the list.
      const y = Math.min(Math.max(from.y, list.y), list.y + list.height);
      return { id, from: this.rows.length > 1 ? { x: from.x, y } : from };
    });
    const { callBack } = record;
    record.callBack = null;
    const fly = (land?: () => void) => {
      runCallback(callBack); // shows the entrances
      let flying = 0;
      const onLanded = land && (() => --flying === 0 && land());
      for (const { id, from } of starts)
        if (VQFlyMgr.inst.flyFunction(id, from, onLanded)) flying++;
      return flying > 0;
    };
    closeAfterFlight(this, fly, () => this.close());
  }
}

const nameOf = (row?: VQFunctionOpenTbl): string => row?.title || row?.desc || "";

const middleOf = (icon: UIObject): PointLike => icon.localToGlobal(icon.width / 2, icon.height / 2);
