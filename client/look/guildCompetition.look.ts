/** The competition in the middle of an evening. Its state is made here: the server's week goes its own way. */
import { tapText } from "../../engine";
import { eUnionRankingCompetitionStatus as Stage } from "../message/enums";
import { cUnionRankingCompetitionFightInfo } from "../message/vq/unionCompetition";
import { userBaseInfo } from "../message/vq/userInfo";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import {
  type GVGBout,
  type GVGGuild,
  type GVGMember,
  VQGuildGVGMgr,
} from "../src/module/VQGuildGVG/VQGuildGVGMgr";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, weekStart } from "../src/utils/calendar";
import { inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true };
/** The first two weeks have no competition. */
const thirdWeek = (now: number) => weekStart(now) + 3 * SECONDS_PER_WEEK;
/**
 * Half a day into that week. Counted from the start of the present week, it is 3 × 604800 + 43200
 * = 1857600 seconds.
 */
const MONDAY = { ...MEMBER, loginAt: (now: number) => thirdWeek(now) + SECONDS_PER_DAY / 2 };
const views = UINameConst;

/**
 * Only the id, name, flag and score differ between guilds; level, count, batch and power are the
 * same for each.
 */
const guild = (fId: string, fName: string, flag: number, score: number): GVGGuild => ({
  ...{ fId, fName, fFlagStr: String(flag), score },
  ...{ fLv: 4, count: 14, batch: 4, power: 8_508_591 },
});

/**
 * The tuple type promises the first two guilds, so callers can take own and other without checking
 * for undefined. Each call builds new objects.
 */
function guilds(): [own: GVGGuild, other: GVGGuild, ...GVGGuild[]] {
  const { fId = "", fName = "" } = VQGuildMgr.ins.selfGuildInfo ?? {};
  return [
    guild(fId, fName, 10_007, 17),
    guild("a", "汤勺另算", 20_002, 12),
    guild("b", "小黄后援会", 70_004, 25),
    guild("c", "井口歇脚处", 40_006, 0),
  ];
}

/** The guild's own members stand for both sides. */
function members(from: number): GVGMember[] {
  const all = VQGuildMgr.ins.guildAllMemberInfo ?? [];
  // Up to six members from the given place on, with scores going 0, 3, 0, 3, 0, 3. bouts asks from
  // 0 and from 6, so two full sides take twelve members.
  return all.slice(from, from + 6).map((one, at) => ({
    ...one,
    ...{ count: 2, score: at % 2 ? 3 : 0, power: one.combatPower, lv: one.cLv },
  }));
}

/**
 * One bout for each own member. Those at 0 to 3 have been fought and carry results and teams; the
 * later ones have [0, 0, 0] and no team. The fought ones read the opponent's name, so the guild
 * needs at least ten members.
 */
function bouts(): GVGBout[] {
  const [own, others] = [members(0), members(6)];
  // Without a member this gives a blank user, since Object.assign skips undefined; the bout at 4
  // has such an opponent. Otherwise lv and power are also written under the names userBaseInfo
  // uses.
  const user = (one?: GVGMember) =>
    Object.assign(new userBaseInfo(), one && { ...one, cLv: one.lv, combatPower: one.power });
  return own.map((one, at) =>
    Object.assign(new cUnionRankingCompetitionFightInfo(), {
      firstUser: user(one),
      secondUser: user(at === 4 ? undefined : others[at]),
      win:
        at < 4
          ? [
              [1, 1, 0],
              [2, 1, 2],
              [1, 2, 1],
              [2, 2, 0],
            ][at]
          : [0, 0, 0],
      fightGUID: ["2.1", "2.2", "2.3"],
      teams: at < 4 ? [[one.username, others[at].username]] : [],
    }),
  );
}

/**
 * isCloseOther is false, so that a view opened from atRiver lies over the competition's page
 * instead of replacing it.
 */
const opened = async (view: UIInfo, args?: unknown) => {
  FGUIManager.ins.createOrOpenPanel2(view, { args: args as never, isCloseOther: false });
  await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(900);
};

/** What the server has told by then. */
function pretendEvening(): void {
  const [own, other, ...rest] = guilds();
  const { username, nickname, headIcon, sex, combatPower, cLv } = DC.selfVo;
  const me = { username, nickname, headIcon, sex, count: 2, score: 3, power: combatPower };
  const line = members(0);
  // The third place among those signed up becomes the player himself, his own fields laid over
  // that member's. The ranking is put together in falling order of score: 25, 17, 12, 0.
  Object.assign(VQGuildGVGMgr.ins, {
    ...{ gvgSignUp: 1, gvgIsGroup: true, gvgStatus: Stage.GroupEnd, gvgRank: 1, gvgCurrScore: 17 },
    ...{ gvgCurrData: own, gvgOtherData: other, gvgOtherSignUpArr: members(6) },
    gvgCurrSignUpArr: [...line.slice(0, 2), { ...line[2], ...me, lv: cLv }, ...line.slice(3)],
    gvgRankDataArr: [rest[0], own, other, rest[1]],
  });
  // Sent once the whole state is written, since listeners may read any of it.
  E.ins.event(EventName.VQ_GUILD_GVG_INFO);
}

const atRiver = (then = async () => {}) =>
  inGame(async () => {
    // pretendEvening and bouts make both sides out of this list, so it has to be loaded first.
    await until(() => VQGuildMgr.ins.guildAllMemberInfo);
    await opened(views.VQGuildGVGView);
    // The page is open by now, and the event at the end of this call brings the evening onto it.
    pretendEvening();
    await play(1500);
    await then();
  }, MONDAY);

export const VQGuildGVGView = atRiver();

/** Before anybody has signed up. */
export const gvgMonday = inGame(() => opened(views.VQGuildGVGView), MONDAY);

/** Nobody has, and it is too late. */
export const gvgMissed = inGame(() => opened(views.VQGuildGVGView), {
  ...{ cLv: 12, shipGrade: 40, guildLevel: 5 },
  // Four whole days after the week's start, so its fifth day has begun.
  loginAt: (now) => thirdWeek(now) + 4 * SECONDS_PER_DAY,
});

export const gvgRecords = atRiver(async () => {
  tapText("战报");
  const [own, other] = guilds();
  E.ins.event(EventName.VQ_GUILD_GVG_FIGHT_RECORD, [0, bouts(), own, other]);
  await play(900);
});

export const VQGuildGVGReplaceView = atRiver(async () => {
  // Set before the view opens, so that the view finds the new position.
  VQGuildMgr.ins.selfUserData!.position = 1;
  // The one at index 1 is still a plain member; the player sits at index 2.
  const [, second] = VQGuildGVGMgr.ins.gvgCurrSignUpArr;
  await opened(views.VQGuildGVGReplaceView, [second, 1, Stage.GroupEnd]);
});

export const VQGuildGVGFightRecordOneView = atRiver(async () => {
  const [own, other] = guilds();
  // The second bout is one of the fought ones, with the result [2, 1, 2] and a team.
  await opened(views.VQGuildGVGFightRecordOneView, [bouts()[1], own, other, 0]);
});

export const VQGuildGVGFightRecordView = atRiver(async () => {
  const [own, other, third, fourth] = guilds();
  await opened(views.VQGuildGVGFightRecordView);
  const { ui } = FGUIManager.ins.getActivePanel(views.VQGuildGVGFightRecordView.uiName)!;
  // Chosen before the events, so that their data arrives with this page selected.
  ui.m_c1.selectedIndex = 0;
  // The same scores the two guilds carry in guilds(), 17 and 12; the second match likewise repeats
  // 25 and 0.
  const scores = { firstScore: 17, secondScore: 12 };
  E.ins.event(EventName.VQ_GUILD_GVG_GROUP_INFO, [
    {
      guilds: guilds(),
      matches: [
        { day: 1, first: own.fId, second: other.fId, ...scores },
        { day: 1, first: third.fId, second: fourth.fId, firstScore: 25, secondScore: 0 },
      ],
    },
  ]);
  // The bouts follow the group's matches and concern the first of them, own against other.
  E.ins.event(EventName.VQ_GUILD_GVG_FIGHT_RECORD, [1, bouts(), own, other]);
  await play(900);
});

export const VQGuildGVGRankView = inGame(async () => {
  await opened(views.VQGuildGVGRankView);
  // Has to come before the event below, which passes on the ranking written here.
  pretendEvening();
  E.ins.event(EventName.VQ_GUILD_GVG_RANK_LIST, [VQGuildGVGMgr.ins.gvgRankDataArr]);
  await play(900);
}, MEMBER);
