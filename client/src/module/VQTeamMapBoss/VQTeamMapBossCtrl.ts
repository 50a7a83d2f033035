/*
 * Ties the window's tabs to their views, 0 to the trial and 1 to the ranking, and works out from
 * the server's data which boss is there and when the next follows. Both getters read eleLord anew
 * at each call, so nothing here has to be refreshed.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQMapBossTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { roundDays } from "./rules";

/** The window of the map's boss. */
export class VQTeamMapBossCtrl extends PageMainCtrl {
  static get ins(): VQTeamMapBossCtrl {
    return single(VQTeamMapBossCtrl);
  }

  override uiInfo = UINameConst.VQTeamMapBossMainView;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQTeamMapBossTrialView);
    this.registerCtrl(1, UINameConst.VQTeamMapBossRankView);
    E.ins.on(EventName.VQ_TEAM_MAP_BOSS_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView);
  }

  /** Who sits there this week. */
  get boss(): VQMapBossTbl | undefined {
    return VQMapBossTbl.getCfg(VQTeamCtrl.data.eleLord.currCfgId);
  }

  /** When the next one comes, in the server's seconds. */
  get nextOpenTime(): number {
    const { svrOpenTime } = VQTeamCtrl.data.eleLord;
    const today = DateUtil.getKFDay(svrOpenTime);
    const days = VQMapBossTbl.getAllCfg().map(({ unlock_day }) => unlock_day);
    // On day 9, with bosses on days 1, 8 and 15, this is 15. After the last one only the first day
    // past the round remains.
    const next = Math.min(...days.filter((day) => day > today), roundDays() + 1);
    const firstDay = DateUtil.getZeroToday(svrOpenTime, DateUtil.resetHour);
    // Day 1 is the opening day itself, so day 15 lies 14 days after it.
    return firstDay + (next - 1) * SECONDS_PER_DAY;
  }
}
