/*
 * Draws one notice in the list of wanted bosses and answers its taps. show() keeps the row and
 * lets showBossRow fill the common parts; its result, whether the boss is open, picks the picture.
 * The information button sends an event with the place and the row, which VQBossWantedView turns
 * into a tip, so the cell need not look up the window.
 */
import type { Pointer } from "../../../../engine";
import { noticeArt, UI_BossWantedListItem } from "../../../res/ui/VQBossWanted";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { FUIBase } from "../../manager/FGUI";
import { VQBossWantedTbl } from "../../tbl";
import { actOnBoss, openFormation, showBossRow, tipPlace } from "./bossRow";
import { VQBossWantedMgr } from "./VQBossWantedMgr";

/** The notice of a wanted boss. */
export class BossWantedListItem extends UI_BossWantedListItem.Base {
  private cfg: VQBossWantedTbl | undefined;

  override onConstruct(): void {
    this.m_btn_info.onClick(this, this.onClickTips);
    this.m_btn_formation.onClick(this, openFormation);
    // Must stay among BossTip's INFO_BUTTONS, or a second tap would reopen the tip instead of
    // closing it.
    this.m_btn_info.name = "BossWantedPetInfo";
  }

  show(view: FUIBase, row: VQBossWantedTbl): void {
    this.cfg = row;
    const isOpen = showBossRow(view, this, VQBossWantedMgr.ins, row);
    this.m_bg.url = noticeArt(isOpen ? "notice" : "notice_unknown");
    this.m_level.title = `${row.level}级`;
    this.m_des.text = row.des;
  }

  onClickChallenge(): void {
    if (this.cfg) actOnBoss(VQBossWantedMgr.ins, this.cfg);
  }

  onClickTips(pointer: Pointer): void {
    const { cfg } = this;
    if (cfg)
      E.ins.event(EventName.OPEN_OR_CLOSE_EQUIP_LEADER_RANDOM_TIPS, [tipPlace(this, pointer), cfg]);
  }
}

UI_BossWantedListItem.bind(BossWantedListItem);
