/*
 * Presents the outcome of the week: total scores, the unbeaten fighters to applaud, and two
 * rewards to claim. showResult draws the score and ends in refresh, which draws the fighters and
 * rewards, so events that touch the score go to the former and the rest to refresh alone. Blue
 * stands for the player's own town throughout: his place is sought in the blue lists, and a blue
 * win counts as his town's win. Marks and rewards stay hidden until isDecided holds.
 */
import { FighterState } from "../../../message/enums";
import type { cTournamentUser } from "../../../message/vq/tournamentData";
import { type NuveCell, UI_VQGongFuFightStage4Page } from "../../../res/ui/VQGongFu";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGongFuGroupTbl, VQGongFuTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showHead, showName, townName, userNamed } from "./entrants";
import { DIVISIONS, GROUP_SIZE, joinReward } from "./rules";
import { runStageTime } from "./stageTime";
import { VQGFChatMgr } from "./VQGFChatMgr";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

const SHOWN_HEROES = 20;

/** The week's result, its rewards, and the supper afterwards. */
export class VQGongFuFightStage4Page extends FUIBase<UI_VQGongFuFightStage4Page> {
  static override ui = UI_VQGongFuFightStage4Page;

  private chat!: VQGFChatMgr;

  override onAwake(): void {
    const { ui } = this;
    const showAni = enumWindowAniType.Scale;
    ui.makeFullScreen();
    this.chat = new VQGFChatMgr(ui);
    ui.m_title.m_btn_playback.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuDetailView, { args: 0, showAni }),
    );
    ui.m_btn_guess.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuGuessView, { showAni }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_guess.m_red, VQReddotConst.playGongFuBetReward);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_GONGFU_NUVE_REWARD, this, this.refresh)
      .on(EventName.VQ_GONGFU_REWARD_STATE_CHANGED, this, this.showResult)
      .on(EventName.VQ_GONGFU_REWARD_CLAIM, this, this.refresh)
      .on(EventName.VQ_GONGFU_FIGHT_DETAIL, this, this.showResult)
      .on(EventName.VQ_GONGFU_USER_LIST, this, this.showResult);
    // Requested after the listeners are in place; showResult below meanwhile draws what is already
    // known.
    VQGongFuCtrl.inst.requestInfo2();
    this.chat.enable(this);
    this.showResult();
    runStageTime(this);
  }

  private showResult(): void {
    const { m_title: title } = this.ui;
    const { fightRecord } = VQGongFuCtrl.inst.data;
    title.visible = fightRecord !== undefined;
    if (fightRecord) {
      const { blueSvrId, redSvrId, blueScoreTotal, redScoreTotal } = fightRecord;
      const hasWon = fightRecord.blueIsWin();
      title.m_blueName.text = townName(blueSvrId);
      title.m_redName.text = townName(redSvrId);
      title.m_blueScore.text = String(blueScoreTotal);
      title.m_redScore.text = String(redScoreTotal);
      title.m_blueMark.m_c1.selectedIndex = Number(hasWon);
      title.m_redMark.m_c1.selectedIndex = Number(!hasWon);
      // Scores may show while fights are still going on, but the marks of winner and loser wait
      // for the decision.
      title.m_blueMark.visible = title.m_redMark.visible = this.isDecided;
      title.m_c2.selectedIndex = Number(!hasWon);
    }
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    ui.m_list_nuve.setData(heroes().slice(0, SHOWN_HEROES), showHero);
    this.showRewards();
  }

  /** The lists come first, then the fights; for whoever joins late in the week they are held only now. */
  private get isDecided(): boolean {
    // Three things must hold: at least one recorded entry, the end flag, and a known reward state
    // for the town. A missing record or an empty one counts as undecided.
    const { fightRecord, isEnd, mySvrRewardState } = VQGongFuCtrl.inst.data;
    return Boolean(fightRecord?.fightRecord.size) && isEnd && mySvrRewardState !== undefined;
  }

  private showRewards(): void {
    const { m_own, m_towns } = this.ui;
    const { data } = VQGongFuCtrl.inst;
    const own = ownPlace();
    m_own.visible = m_towns.visible = this.isDecided;
    // The table rows must stand in group order. With groups of five, index 7 falls into row 1. No
    // place, or an index beyond the rows, leaves the group undefined and shows the text for not
    // having fought.
    const group = own && VQGongFuGroupTbl.getAllCfg()[Math.floor(own.at / GROUP_SIZE)];
    m_own.m_title.text = group ? `上场的一份 · ${group.name}` : "这一周没有上场";
    // own is an object, so the first place, index 0, still passes this test.
    m_own.m_rewards.show(own && joinReward(own.at, own.fightStatus));
    // Claiming needs a place in the lists, and state 1 means already claimed. The argument of
    // claimReward tells the rewards apart: false for the player's own, true for the town's.
    m_own.m_claim.show({ reached: own !== undefined, claimed: data.myJoinRewardState === 1 }, () =>
      VQGongFuCtrl.inst.claimReward(false),
    );
    const settings = VQGongFuTbl.getCfg();
    // Without a record this reads as a defeat, but isDecided then keeps the box hidden.
    const hasWon = data.fightRecord?.blueIsWin() ?? false;
    m_towns.m_title.text = hasWon ? "灯亮在咱们这边" : "灯亮在对岸";
    m_towns.m_rewards.show(hasWon ? settings?.win_reward : settings?.defeat_reward);
    m_towns.m_claim.show({ reached: true, claimed: data.mySvrRewardState === 1 }, () =>
      VQGongFuCtrl.inst.claimReward(true),
    );
  }
}

/** Whoever was not beaten, of both towns, the most wins first. */
function heroes(): cTournamentUser[] {
  const { fightRecord } = VQGongFuCtrl.inst.data;
  // The last session of a division holds the latest state of its fighters; a division without
  // sessions adds nobody.
  const states = DIVISIONS.flatMap((qu) => [
    ...(fightRecord?.sessionsOf(qu).at(-1)?.userState.values() ?? []),
  ]);
  return states
    .filter(({ fightStatus }) => fightStatus !== FighterState.Lost)
    .sort((a, b) => b.fightNum - a.fightNum)
    .flatMap(({ username }) => userNamed(username) ?? []);
}

function showHero(user: cTournamentUser, cell: NuveCell): void {
  const { myNuveUsers, userNuveNum } = VQGongFuCtrl.inst.data;
  showHead(cell, user);
  showName(cell, user);
  cell.m_count.text = `${userNuveNum[user.username] ?? 0}次掌声`;
  // Index 1 marks a fighter the player has already applauded.
  cell.m_c1.selectedIndex = Number(myNuveUsers.includes(user.username));
  cell.m_btn_nuve.setClick(() => VQGongFuCtrl.inst.giveNuve(user.username));
}

/** The player's place in the list of his division, and how he has come out of its fights. */
function ownPlace(): { at: number; fightStatus: number | undefined } | undefined {
  const { userListData, fightRecord } = VQGongFuCtrl.inst.data;
  const { username: self } = DC.selfVo;
  for (const qu of DIVISIONS) {
    const at = userListData?.users[qu]?.blueList.findIndex(({ username }) => username === self);
    // A missing division gives undefined and an absent player -1; both move on. Index 0 is a valid
    // place, so a plain falsy test would lose the first entrant.
    if (at === undefined || at < 0) continue;
    const states = fightRecord?.sessionsOf(qu).at(-1)?.userState;
    // The status stays undefined if the division has no session or its last one holds no state for
    // the player; the place is returned all the same.
    return { at, fightStatus: states?.get(self)?.fightStatus };
  }
  return undefined;
}
