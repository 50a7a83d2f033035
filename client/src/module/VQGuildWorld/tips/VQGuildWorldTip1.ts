/*
 * Serves two cases with one panel, told apart by whether the cell has an owner. Opening stores
 * point, type and owner, which the buttons read when they are pressed, so wiring them once is
 * enough. When a camp changes or the map is loaded anew, the stored values are compared with the
 * cell, and the tip closes if they differ.
 */
import { FakeSLGGridTypeEm } from "../../../../message/enums";
import { UI_VQGuildWorldTip1 } from "../../../../res/ui/VQGuildWorld";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer } from "../../../manager/FGUI";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import type { TipArgs } from "./openCellTip";
import { placeWords } from "./wayTo";

/** Free ground, or the tent of somebody else. */
export class VQGuildWorldTip1 extends FUIBase<UI_VQGuildWorldTip1> {
  static override ui = UI_VQGuildWorldTip1;

  private point = 0;
  private owner = "";
  private type = FakeSLGGridTypeEm.None;

  override onAwake(): void {
    const { ui } = this;
    ui.m_img_mask.onClick(this, this.onClosePanel);
    // The reason is worked out by a function, not once at wiring, because it can change between
    // openings.
    offer(
      this,
      ui.m_btn_move,
      () => SLGArmyMgr.ins.whyNoMove(),
      () => SLGArmyMgr.ins.sendUnionMoveCampsiteRequire(this.point),
    );
    ui.m_btn_look.onClick(this, () => OtherPlayerMgr.ins.getOtherInfo(this.owner));
  }

  override onEnable([{ point }, { type, key }]: TipArgs): void {
    const { ui } = this;
    const { ins } = VQGuildSLGDataMgr;
    Object.assign(this, { point, type });
    // The key is a user name only for a camp. For other cells the owner is emptied, or the one
    // from an earlier opening would remain.
    this.owner = type === FakeSLGGridTypeEm.Camp ? key : "";
    const member = ins.getGuildUnionUserData(this.owner);
    ui.m_c1.selectedIndex = Number(this.owner !== "");
    ui.m_lab_name.text = member ? `${member.nickname}的帐篷` : "一块空地";
    ui.m_chip.title = member?.online ? "在线" : "出门了";
    const isOwn = ins.checkCurGuildIsSelfGuild();
    // The distance counts from his own tent, so it is left out on another guild's map.
    ui.m_lab_place.text = placeWords(point) + (isOwn ? `，离你的帐篷 ${far(point)} 公里` : "");
    ui.m_lab_desc.text = member ? "门帘没拉上，里头有汤的味道。" : "草很软，没有人的名字在上面。";
    // Moving takes both: the map of his own guild and a cell without an owner.
    ui.m_btn_move.visible = isOwn && this.owner === "";
    E.ins
      .on(EventName.VQ_SLG_CAMP_STATE_CHANGE, this, this.onMoved)
      .on(EventName.VQ_SLG_GET_SLGINFO_SUCCESS, this, this.onMoved);
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  /** Somebody has pitched his tent here, perhaps he himself, or has taken it away. */
  private onMoved(): void {
    // A cell without a record gives undefined for both values and so closes the tip as well.
    const { type, key } = VQGuildSLGDataMgr.ins.getMapGridDataByPoint(this.point) ?? {};
    if (type !== this.type || key !== this.owner) this.close();
  }
}

const far = (point: number): number =>
  SLGArmyMgr.ins.getTwoPointKilometer(VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0, point);
