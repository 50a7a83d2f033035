/*
 * Shows the team challenge at chosen stages of its season, with a whole tournament made up on the
 * client. onRing waits for the server's data, lets pretendStage put its own teams, matches and
 * clock in place, and only then opens the main view. teamOf and userOf build the 128 teams from
 * plain numbers, so the same people turn up in each run. The scenes differ in stage, in the size
 * of the player's own team (0 means he has none) and in what they do once the ring is open.
 */
import { tapText } from "../../engine";
import type { ChallengeMatch } from "../message/commands";
import { eTeamChallengeStatus } from "../message/enums";
import { cTeamChallengeInfo, cTeamChallengeUser, cTeamUserBase2 } from "../message/vq/teamData";
import { DC, GSMIns } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import {
  ActorType,
  Arena,
  IDAllocator,
  simulateToEndWithAutoInputs,
} from "../src/module/combat/logic";
import {
  BLUE_TEAM,
  makeSampleTeam,
  RED_TEAM,
  type SampleTeam,
} from "../src/module/combat/samples/sampleTeams";
import { createCombatOf } from "../src/module/combat/world";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { VQTeamInvitationLetter } from "../src/module/VQTeam/VQTeamData";
import { VQCSTeamCCtrl } from "../src/module/VQTeamChallenge/ctrl/VQCSTeamCCtrl";
import { VQCSTeamCSvrData } from "../src/module/VQTeamChallenge/ctrl/VQCSTeamCData";
import { thirdPlaceRound, transMatchData } from "../src/module/VQTeamChallenge/rules/bracket";
import { seasonBegin, stagesFrom } from "../src/module/VQTeamChallenge/rules/season";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until } from "./scene";

const RING = 1241;
const TEAMS = 128;
const NAMES = "阿满 柳青今晚也在数灯 石敢 云娘 木生 阿九 顾三 老秦 小鱼 铁心 白果 一灯".split(" ");
const CLOTHES = [7003, 7004, 7005, 7006, 7007, 7008];
const { SignUp, Adjust, PostMatch, FinalsPreMatch, FinalsPreMatch4, Settle } = eTeamChallengeStatus;

/**
 * The traits are worked out from the seed, so one seed gives the same person each time. Seed 13
 * takes the second name with 13 after it, sex 2, clothes 7004 + 500 = 7504 and a combat power of
 * 380,000 + 12,947 = 392,947. The number is added from seed 12 on, where the twelve names begin to
 * repeat.
 */
function userOf(seed: number): cTeamChallengeUser {
  return Object.assign(new cTeamChallengeUser(), {
    username: `somebody${seed}`,
    nickname: `${NAMES[seed % NAMES.length]}${seed > 11 ? seed : ""}`,
    ...{ headIcon: 1 + (seed % 6), cLv: 14, curTitle: 301 + (seed % 4), sex: 1 + (seed % 2) },
    job: CLOTHES[seed % CLOTHES.length] + (seed % 2 ? 500 : 0),
    ...{ combatPower: 380_000 + ((seed * 7919) % 90_000), pos: [9, 1, 2] },
  });
}

/**
 * Seeds run from at * 3, so with up to three members no two teams share a person: team 5 takes 15,
 * 16 and, if full, 17. Team 0 gets the player as its leader, and that happens before pos is built,
 * because pos lists the final usernames.
 */
function teamOf(at: number, size = 3): cTeamChallengeInfo {
  const users = Array.from({ length: size }, (_, one) => userOf(at * 3 + one));
  const { username, nickname, headIcon, sex, skinCloth, skinWeapon, combatPower } = DC.selfVo;
  if (at === 0)
    Object.assign(
      users[0],
      { username, nickname, headIcon, sex, combatPower },
      {
        job: skinCloth,
        jobW: skinWeapon,
      },
    );
  const [teamLeader, ...teamMembers] = users;
  const pos = users.map((user) => user.username);
  return Object.assign(new cTeamChallengeInfo(), { GUID: `t${at}`, teamLeader, teamMembers, pos });
}

/** The season has come to this stage, a quarter of an hour ago. The lower number wins. */
function pretendStage(status: eTeamChallengeStatus, ownSize = 3): void {
  const begun = seasonBegin(ServerTime.serverTime);
  const { start } = stagesFrom(begun)[status - 1];
  ServerTime.resetServerTime(start + 600);
  const { data, ins } = VQCSTeamCCtrl;
  // The server would tell of the real day's stage.
  GSMIns.offAllCaller(ins);
  const entry = new VQCSTeamCSvrData();
  // Team 5 is left one short, which gives challengeJoin a team with room in it. Team 0 keeps its
  // leader even for ownSize 0; that the player has no team is then told by myTeamGUID alone.
  for (let at = 0; at < TEAMS; at++)
    data.teamMap.set(`t${at}`, teamOf(at, at ? (at === 5 ? 2 : 3) : Math.max(ownSize, 1)));
  let level = Array.from({ length: TEAMS }, (_, at) => `t${at}`);
  const fought = { [PostMatch]: 2, [FinalsPreMatch]: 5, [FinalsPreMatch4]: 6, [Settle]: 7 };
  const rounds = fought[status as keyof typeof fought] ?? 0;
  const pair = (left: string, right: string, isOver: boolean): ChallengeMatch =>
    isOver ? [left, right, left, "1.1", 6, 0] : [left, right, "", "", 0, 0];
  // Rounds below the count in fought are over, and the one equal to it is still open. PostMatch
  // has 2: 64 and 32 matches are decided and 16 stand open. Settle has 7, but after the final only
  // one team is left and the loop ends there. Adjust falls back to 0 and gets just an open first
  // round, while SignUp gets none.
  for (let round = 0; round <= rounds && level.length > 1 && status > SignUp; round++) {
    const matches = level.flatMap((left, at) =>
      at % 2 ? [] : [pair(left, level[at + 1], round < rounds)],
    );
    entry.matchData[round] = matches;
    // Two matches in a finished round are the semifinals, t0 against t32 and t64 against t96.
    // Their losers, t32 and t96, meet for third place, and that match is entered as already won by
    // t32.
    if (matches.length === 2 && round < rounds)
      entry.matchData[thirdPlaceRound(TEAMS)] = [pair(matches[0][1], matches[1][1], true)];
    level = matches.map(([left]) => left);
  }
  Object.assign(entry, {
    status,
    stateStartTime: start,
    season: 3,
    activeJoinNum: 214,
    hasGuessed: true,
  });
  Object.assign(entry, {
    betNumLeftArr: [14, 9, 11, 17],
    betNumRightArr: [6, 12, 8, 10],
    betAmountLeftArr: [1460, 900, 1120, 2140],
    betAmountRightArr: [520, 1310, 730, 980],
  });
  // The tree is made from matchData, so it has to wait until the rounds are filled in. The calls
  // on ins come last, once the entry is stored under mySvr.
  entry.matchTree = transMatchData(entry.matchData);
  data.svrMap.set(data.mySvr, entry);
  data.myTeamGUID = ownSize > 0 ? "t0" : undefined;
  ins.refreshClientTimeInfo(0);
  if (rounds > 0) ins.updateRankFightEndTime();
}

/** What the ring greets a player with, which depends on the real day as well. */
async function dismiss(): Promise<void> {
  await play(900);
  for (const view of [UINameConst.VQCSTeamCFreeCoinGetView, UINameConst.VQCSTeamCExchangeCoinView])
    FGUIManager.ins.closePanel(view.uiName);
  await play(600);
}

const onRing = (status: eTeamChallengeStatus, then: () => unknown = () => {}, ownSize = 3) =>
  inGame(
    async () => {
      await until(() => VQCSTeamCCtrl.getMySvrData());
      pretendStage(status, ownSize);
      JumpView.jump(RING);
      await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamCMainView.uiName));
      await play(1500);
      await then();
      await play(900);
    },
    { cLv: 15, stock: { 241: 120, 244: 160 } },
  );

export const VQCSTeamCMainView = onRing(SignUp, () => {}, 0);
export const VQCSTeamCSignUpPage = onRing(SignUp, () => {}, 2);
export const challengeAdjust = onRing(Adjust);
export const VQCSTeamCGuessPage = onRing(FinalsPreMatch, dismiss);
export const VQCSTeamCStopPage = onRing(Settle, dismiss);
export const VQCSTeamCExchangeCoinView = onRing(Settle);
export const VQCSTeamCMatchPage = onRing(PostMatch);
export const challengeFinals = onRing(FinalsPreMatch4, async () => {
  await dismiss();
  FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamCMainView.uiName)?.showBracket();
});
export const VQCSTeamCRankView = onRing(Settle, async () => {
  await dismiss();
  tapText("名次");
});
export const VQCSTeamCIntoTeamConfirmView = onRing(SignUp, () => tapText("报名"), 0);
export const challengeJoin = onRing(SignUp, () => VQCSTeamCCtrl.applyJoinTeamForChat("t5"), 0);
export const VQCSTeamCFreeCoinGetView = onRing(SignUp, () =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCFreeCoinGetView, { args: [244, 100] }),
);
export const VQCSTeamFindMateView = onRing(
  SignUp,
  async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamFindMateView);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamFindMateView.uiName));
    await play(600);
    // Seeds 40 to 51. Candidates 0, 4 and 8 are offline, and friendOrUnion runs through 0 to 3, so
    // the list shows a mix. The event goes out only once the panel is open, as an event reaches
    // just those who already listen.
    const candidates = Array.from({ length: 12 }, (_, at) =>
      Object.assign(new cTeamUserBase2(), userOf(40 + at), {
        ...{ isOnline: at % 4 > 0, isMatch: true, friendOrUnion: at % 4 },
      }),
    );
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_LIST_RECEIVE, [candidates]);
  },
  2,
);

/** Letters of two kinds wait, each behind its button at the left edge. */
export const challengeLetters = onRing(
  SignUp,
  async () => {
    VQCSTeamCCtrl.data.inviteMeTeamTime.set("t7", ServerTime.serverTime);
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
    const letter = Object.assign(new VQTeamInvitationLetter(), { time: ServerTime.serverTime });
    VQTeamCtrl.data.invitationLetter.set("room", letter);
    E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
    await play(1500);
  },
  0,
);

/** The floating button, and the letters that it brings in. */
export const VQCSTeamCInviteListView = onRing(
  SignUp,
  async () => {
    const { inviteMeTeamTime, applyMeUserTime } = VQCSTeamCCtrl.data;
    for (const GUID of ["t7", "t9"]) inviteMeTeamTime.set(GUID, ServerTime.serverTime - 12);
    const user = userOf(77);
    applyMeUserTime.set(user.username, { user, time: ServerTime.serverTime - 5 });
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
    await play(900);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCInviteListView, { args: [0] });
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCSTeamCInviteListView.uiName));
    await film(5, 90);
  },
  1,
);

/** Nine against nine: three groups stand beside one another. */
export const challengeReplay = onRing(PostMatch, async () => {
  const ids = new IDAllocator();
  const campOf = (sample: SampleTeam) =>
    [0, 1, 2].flatMap((team) => {
      const units = makeSampleTeam(ids, sample);
      const hero = units.filter(({ type }) => type === ActorType.Hero);
      // The window of two slides along the pets: group 0 takes the first and second, group 2 the
      // third and fourth.
      const pets = units.filter(({ type }) => type === ActorType.Pet).slice(team, team + 2);
      const lamps = units.filter(({ type }) => type === ActorType.Ghost);
      const dogs = units.filter(({ type }) => type === ActorType.Partner && team === 0);
      // Rows are three apart and the group number shifts them sideways: group 2 stands at 2, 5 and
      // 8. With one hero and two pets to a group, the nine places of a camp do not clash.
      const column = [...hero, ...pets].map((unit, row) => ({ ...unit, pos: row * 3 + team }));
      return [...column, ...dogs, ...lamps].map((unit) => ({ ...unit, team }));
    });
  const [red, blue] = [campOf(RED_TEAM), campOf(BLUE_TEAM)];
  const turns = simulateToEndWithAutoInputs(new Arena(), createCombatOf(red, blue, 7));
  VQCSTeamCCtrl.doPlayBack({ turns: [turns], redUnits: red, blueUnits: [blue] });
  await play(6000);
});
