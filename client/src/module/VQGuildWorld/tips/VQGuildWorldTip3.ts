/*
 * Tells a guest what he is looking at on another guild's map and offers the way home. The name
 * comes from the event's row if there is an event, otherwise from the first row of the resource
 * table with the cell's type. Nothing here sends a team.
 */
import { FakeSLGGridTypeEm } from "../../../../message/enums";
import { UI_VQGuildWorldTip3 } from "../../../../res/ui/VQGuildWorld";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQGuildWorldresTbl } from "../../../tbl";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { targetRow } from "../rules/targets";
import type { TipArgs } from "./openCellTip";

const { Castle, SandWorm, Cave, Mirage, ForbiddenLand, Escort } = FakeSLGGridTypeEm;

/** What another guild has built, or has to deal with: a guest only looks. */
export class VQGuildWorldTip3 extends FUIBase<UI_VQGuildWorldTip3> {
  static override ui = UI_VQGuildWorldTip3;

  override onAwake(): void {
    this.ui.m_img_mask.onClick(this, this.onClosePanel);
    this.ui.m_btn_home.onClick(this, this.onHome);
  }

  override onEnable([, { type }, event]: TipArgs): void {
    const { ui } = this;
    // The owner is the guild whose map is shown now, not the player's.
    const owner = VQGuildMgr.ins.getUnionData(VQGuildSLGDataMgr.ins.curGuildId)?.fName ?? "";
    const row = event
      ? targetRow(event)
      : VQGuildWorldresTbl.getAllCfg().find((one) => one.type === Number(type));
    ui.m_lab_name.text = row?.name ?? "";
    // Without a guild name the line stays empty instead of showing a bare ending.
    ui.m_lab_place.text = owner && `${owner}的地盘`;
    ui.m_lab_desc.text = event ? "这一桩归他们管。看两眼不要钱，动手得回自家地盘。" : wordsOf(type);
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  private onHome(): void {
    const { ins } = VQGuildSLGDataMgr;
    // Closed before the map is switched, since the cell it tells of belongs to the guild being
    // left.
    this.close();
    ins.changeGuildById(ins.getSelfGuildId());
  }
}

/**
 * Only for cells without an event. What is not named here, such as the four wonders, falls through
 * to the last line.
 */
function wordsOf(type: FakeSLGGridTypeEm): string {
  if (type === Castle) return "守门的打量了你一眼，把茶递了过来，没有让路。";
  if (type === SandWorm) return "它只认自家人的鼓声。你敲也没用。";
  if ([Cave, Mirage, ForbiddenLand, Escort].includes(type))
    return "这儿只招呼自家人。你家也有一处，回去就能进。";
  return "他们一车一车垒起来的。可以看，别靠着。";
}
