/*
 * Presents the fight that comes next in an event: its foes, its place in the series, the power it
 * needs beside the player's own, and its reward. onEnable works all this out from the event's
 * server data and from the level that getFightId names. The end of the rest then governs the
 * countdown and the look of the fight button.
 */
import { UI_VQDiFengFightView } from "../../../../res/ui/VQDifeng";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { DC } from "../../../manager/DataCenter";
import { type VQDifengEventTbl, VQMainLevelTbl, VQMonsterGroupTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { StringUtils } from "../../../utils/StringUtils";
import { showLeader } from "../../VQChapterShow/bossFacts";
import { restsUntil, rewardOfFight } from "../rules";
import { VQDifengCtr } from "../VQDifengCtr";
import { showScene } from "./eventLook";

/** Within the scene, below the ribbon. */
const FOE_SCALE = { plain: 1.4, big: 0.8 };

/** The next fight of an event. */
export class VQDiFengFightView extends FUIBase<UI_VQDiFengFightView> {
  static override ui = UI_VQDiFengFightView;
  override beginsAnew = true;
  protected override readonly follows = [EventName.VQ_COMBAT_POWER_CHANGED];

  override onEnable(event: VQDifengEventTbl): void {
    const { ui } = this;
    const ctr = VQDifengCtr.ins;
    const cave = ctr.getWaDataByEvtId(event.id);
    const level = VQMainLevelTbl.getCfg(ctr.getFightId(event));
    // Ids of 0 or less are dropped, so the length is the number of foes. A missing level or group
    // gives an empty list, and the event's icon stands in for the leader.
    const foes =
      VQMonsterGroupTbl.getCfg(level?.monsterGroup ?? 0)?.monster.filter((id) => id > 0) ?? [];
    showScene(ui, event);
    ui.m_icon.visible = foes.length === 0;
    if (foes.length > 0) showLeader(ui.m_spine, level, FOE_SCALE);
    ui.m_attr0.m_value.text = `${foes.length}名`;
    // The stored count is of fights before this one: 2 out of 5 reads 第3/5场, and no server data
    // counts as 0.
    ui.m_attr1.m_value.text = `第${(cave?.event[event.id][1] ?? 0) + 1}/${event.fightId?.length}场`;
    ui.m_attr2.m_value.text = StringUtils.convertNum(DC.selfVo.combatPower);
    ui.m_power.m_value.text = StringUtils.convertNum(level?.needFight ?? 0);
    ui.m_rewards.show(rewardOfFight(cave, event));

    const restEnd = restsUntil(cave, event);
    // Sets the countdown and the grey button together and returns whether the rest still lasts.
    const showRest = () =>
      (ui.m_time.visible = ui.m_btn_fight.grayed = ServerTime.serverTime < restEnd);
    showRest();
    ui.m_time.until(restEnd, { onEnd: showRest });
    ui.m_btn_fight.setClick(() => {
      // Asked afresh at the tap; during a rest the view stays open.
      if (!showRest()) this.close();
      ctr.startFight(event.id);
    });
  }
}
