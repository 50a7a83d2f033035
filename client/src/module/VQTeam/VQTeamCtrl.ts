import { timer } from "../../../../engine";
import { PresentEm } from "../../../message/enums";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { TeamRewards } from "./TeamRewards";
import { VQTeamData } from "./VQTeamData";

/**
 * Team play, written as a chain of abstract classes, a subject a file: questions, rooms, invitations,
 * rewards. Requests and questions are static; the one instance hears the server.
 */
export class VQTeamCtrl extends TeamRewards {
  static get ins(): VQTeamCtrl {
    return single(VQTeamCtrl);
  }

  override uiInfo = UINameConst.VQTeamPlayMainView;
  private hasMainScreen = false;

  override init(): void {
    super.init();
    this.registerCtrl(0, UINameConst.VQTeamPlayMenuView);
    this.registerCtrl(1, UINameConst.VQPresentTabView, [PresentEm.TeamPlay]);
    E.ins
      .on(EventName.VQ_TEAM_PLAY_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView)
      .on(EventName.VQ_TEAM_PLAY_MAIN_TAB_CHANGE, this, this.refresh)
      .once(EventName.INIT_SELFSETOVER, this, this.onlogin)
      .once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.onMainScreen)
      .on(EventName.ENTER_NEW_DAY, this, this.onNewDay)
      // The town climbs on, and its rewards call.
      .on(EventName.HOURLY_TIME_SIGNAL, this, () => VQTeamCtrl.rTeamLingjingRankNum())
      .on(EventName.OPEN_CLOSE_PANEL, this, (isOpen, name) => {
        if (name === UINameConst.VQChatView.uiName) VQTeamCtrl.sendChatViewOpenState(isOpen);
      });
  }

  onlogin(): void {
    this.askAll();
    timer.loop(1000, this, this.update);
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.onReconnect);
    // Letters that a sleeping phone has missed do not flash up as it wakes.
    E.ins.on(EventName.SERVER_TIME_UPDATE, this, this.checkInviteExpired);
  }

  /** The windows of his room, or of a run that goes on, stand above it. */
  private onMainScreen(): void {
    this.hasMainScreen = true;
    VQTeamCtrl.rTeamOnlineInfo();
  }

  /**
   * A room may have ended meanwhile, or taken him in, and a run may have paid. What he has just claimed
   * may have had no answer, nor what the login has asked, and his team may wait for a lost report.
   */
  onReconnect(): void {
    const data = VQTeamData.ins;
    data.friendshipCoinListChanged = true;
    data.lingjingRankNumRequestTime = 0;
    this.askAll();
    // Before the question: whoever has seen a run's end is not called back into it.
    if (data.run.seenWave > 0) VQTeamCtrl.rTeamWaveSeen(data.run.seenWave);
    if (this.hasMainScreen) VQTeamCtrl.rTeamOnlineInfo();
    if (!data.getRoom() && !data.matchInfo && data.matching) this.missMatch();
    this.endApplying();
  }

  private askAll(): void {
    VQTeamCtrl.rTeamHistory();
    VQTeamCtrl.rTeamLuckyStar();
    VQTeamCtrl.rTeamElementLordRank();
    VQTeamCtrl.rTeamElementLordInfo();
    VQTeamCtrl.rTeamFriendshipCoinList();
    // The town may have earned him something in the realm.
    VQTeamCtrl.rTeamLingjingRankNum();
  }

  /** Luck goes round by the day, the map's boss may be another, and every card pays anew. */
  onNewDay(): void {
    VQTeamCtrl.rTeamHistory();
    VQTeamCtrl.rTeamLuckyStar();
    VQTeamCtrl.rTeamElementLordRank();
    VQTeamCtrl.rTeamElementLordInfo();
    VQTeamCtrl.rTeamLingjingRankNum();
  }

  update(): void {
    this.checkInviteExpired();
    this.checkApplyExpired();
    this.checkMatchExpired();
    this.checkMatchAfterFight();
  }
}

declare module "../../game" {
  interface Game {
    VQTeamCtrl: typeof VQTeamCtrl;
  }
}
game.VQTeamCtrl = VQTeamCtrl;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_PLAY_MAIN_OPEN_CLOSE]: [isOpen: boolean, page?: number];
    [EventName.VQ_TEAM_PLAY_MAIN_TAB_CHANGE]: [page: number];
    [EventName.VQ_TEAM_MAP_BOSS_MAIN_OPEN_CLOSE]: [isOpen: boolean];
  }
}
