/*
 * Shows the outcome of a rise in quality: the lingbao, its stars, its skill and its properties
 * before and after. The texts are filled when the view is enabled, and the animation then calls
 * back through labels set in onAwake, which play sounds and light up the property rows one after
 * another.
 */
import { timer } from "../../../../engine";
import { UI_VQLingBaoAdvanceSuccessView } from "../../../res/ui/VQLingBao/growth";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQLingBaoStarLvTbl } from "../../tbl";
import {
  propTexts,
  qualityName,
  showBig,
  showProp,
  showStar,
  skillText,
  starsOf,
} from "./lingbaoLook";
import { tellBesides } from "../item/tellBesides";
import { insightOf } from "./rules";
import type { LingBaoPageArgs } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

const ROWS_APART_MS = 250;
const SOUNDS = { go: 10155, go2: 10157 };

/** A lingbao has risen to the next quality. */
export class VQLingBaoAdvanceSuccessView extends FUIBase<UI_VQLingBaoAdvanceSuccessView> {
  static override ui = UI_VQLingBaoAdvanceSuccessView;

  override onAwake(): void {
    const { m_t0 } = this.ui;
    m_t0.setHook("showEff", () => this.showEff());
    for (const [label, sound] of Object.entries(SOUNDS))
      m_t0.setHook(label, () => SoundUtils.ins.playSoundById(sound));
  }

  override onEnable({ cfgId, slot }: LingBaoPageArgs): void {
    const { ui } = this;
    const mgr = VQLingBaoMgr.ins;
    const starLvId = mgr.getLingBaoStarLv(cfgId);
    const level = mgr.getSlotLv(slot);
    const { star = 0, quality = 0 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
    showBig(ui.m_big, cfgId, starLvId, qualityName(starLvId));
    // Set before numItems, whose assignment asks for the cells to be drawn.
    ui.m_list_star.itemRenderer = (at, cell) => showStar(at, cell, [star, quality]);
    ui.m_list_star.numItems = starsOf(starLvId);
    // The row just before the present one stands for the state before the rise, at the same slot
    // level, so the difference comes from the star alone.
    const before = mgr.getProps(starLvId - 1, level, cfgId);
    ui.m_list_prop.setData(
      propTexts(before, mgr.getProps(starLvId, level, cfgId)),
      (line, cell) => {
        showProp(line, cell, false);
      },
    );
    ui.m_skill.text = skillText(cfgId, starLvId);
    ui.m_t0.play();
    tellBesides([insightOf(starLvId)]);
  }

  private showEff(): void {
    const { m_t0, m_list_prop } = this.ui;
    m_list_prop.cells.forEach((cell, at) => {
      // The check runs when the row's turn comes, so a delayed row stays dark if the main
      // animation has ended by then.
      const light = () => void (m_t0.playing && cell.m_t0.play());
      // The first row lights at once and the others follow at even steps, the third after 2 * 250
      // = 500 ms.
      if (at === 0) light();
      else timer.once(ROWS_APART_MS * at, this, light);
    });
  }
}
