/*
 * Sends server notices to a started game and checks what they leave in the player's record and
 * which events they raise. Most are rows of one table, run by a single test that starts a new game
 * for each row, listens, sends, lets the messages arrive and compares. The tests after it cover
 * what such a row cannot express: commands, records refreshed by name, data kept outside the
 * player's record, and popups.
 */
import { expect, test } from "vitest";
import { grant } from "../../../../server/players";
import { play } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { recordWith as make } from "../../../../testing/records";
import { startGame } from "../../../../testing/startGame";
import { eCmdType } from "../../../message/commands";
import { enumArenaType } from "../../../message/enums";
import { Activity1Data, UserActivityData } from "../../../message/game/ActivityMsg";
import {
  ArenaLogMarkReadGS2C,
  ArenaLogUserData,
  ArenaProtectedTimeGS2C,
  ArenaRewardTakenGS2C,
} from "../../../message/game/ArenaMsg";
import { DelEquipGS2C } from "../../../message/game/BagMsg";
import { ActiveMsg, ActiveValUpdateGS2C } from "../../../message/game/DailyTaskMsg";
import { FamilyBossTakeRankRewardGS2C } from "../../../message/game/FamilyBossMsg";
import { OneFamilyCardShopData } from "../../../message/game/FamilyMsg";
import { UserBindMsg } from "../../../message/game/GLoginMsg";
import { JJCDataUpdateGS2C, JJCRewardTakenGS2C } from "../../../message/game/JJCMsg";
import { ShootBoxRandomNextGS2C } from "../../../message/game/MiniGameMsg";
import { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { OneEnergyCoreData, ShipOrEC_LvMsg } from "../../../message/game/RoleMsg";
import { SkillMSG } from "../../../message/game/SkillMSG";
import { OneTitleData, TitleNoticeMsg } from "../../../message/game/TitleMsg";
import type { MessageBase } from "../../../message/messageBase";
import { VQ_OpenLoong_Msg } from "../../../message/vq/VQAntiqueMsg";
import { VQ_ChapterMsg } from "../../../message/vq/VQExploreChapterGS2C";
import { VQActivityManager } from "../../module/VQActivity/VQActivityManager";
import { E } from "../E";
import { EventName as Ev } from "../EventName";
import { DC, GSMIns } from ".";

interface Case {
  /** Sent in this order to the sample player. */
  send: MessageBase[];
  /**
   * Only the fields named here are compared, but a list must match in length too, so an entry
   * added twice or not removed fails the case.
   */
  record: object;
  /**
   * Without an event the case checks the record alone, and raisings go unnoticed.
   */
  event?: Ev;
  /** The arguments of each raising. */
  raised?: unknown[][];
}

/**
 * Neither log has a protection time yet. In the arena case 乙 gets 77, while 甲 stays at 0 because
 * his notice names the advanced arena.
 */
const logs = [
  make(ArenaLogUserData, { username: "甲" }),
  make(ArenaLogUserData, { username: "乙" }),
];

/**
 * Many cases send a notice twice, or one that does not apply, to show that it neither doubles an
 * entry nor raises an event. In the frames case `eT` is the position in the sent list: 7522
 * arrives with 0 and again with 2, and the held entry ends with 2 instead of being joined by
 * another. 7502 goes to the other list with 1, and 7701 to neither, so four notices raise three
 * events. In the main task case the raised argument is false for progress on 1097 and true for the
 * move to 1098; the title task raises nothing.
 */
const CASES: Record<string, Case> = {
  "a title that he lacks expires": {
    send: [make(TitleNoticeMsg, { type: 1, val: 999 })],
    record: {
      curTitle: 301,
      titleData: { oneArr: [{ cfgId: 301 }, { cfgId: 302 }, { cfgId: 307 }] },
    },
    event: Ev.VQ_TITLE_DATA_CHANGED,
    raised: [[1]],
  },
  "the worn title expires": {
    send: [make(TitleNoticeMsg, { type: 1, val: 301 })],
    record: { curTitle: 0, titleData: { oneArr: [{ cfgId: 302 }, { cfgId: 307 }] } },
  },
  "frames go to their lists, titles to neither": {
    send: [7522, 7502, 7522, 7701].map((cfgId, eT) => make(OneTitleData, { cfgId, eT })),
    // Behind those that the sample player has earned.
    record: {
      titleData: {
        chatArr: [{ cfgId: 7525 }, { cfgId: 7522, eT: 2 }],
        hfArr: [{ cfgId: 7505 }, { cfgId: 7502, eT: 1 }],
      },
    },
    event: Ev.VQ_SETTING_TITLE_MSG,
    raised: [[8], [8], [8]],
  },
  "a platform account is bound": {
    send: [make(UserBindMsg, { type: 1, userBind: "u-77" })],
    record: { googleUID: "u-77" },
  },
  "a core is added, then updated": {
    send: [1, 2].map((ecLv) => make(OneEnergyCoreData, { id: 4, ecLv })),
    record: { ecData: { arr: [{ id: 4, ecLv: 2 }] } },
  },
  "skins and the suit": {
    send: [3, 4, 5, 6].map((type) => make(ShipOrEC_LvMsg, { type, curLv: type * 10 })),
    record: { shipSkinId: 30, shipSkinIdArr: [40], killvirusSkinIdArr: [50], shipLvSuit: 60 },
    event: Ev.MAIN_SHIP_SKIN_UNLOCK,
    raised: [[40]],
  },
  "a skill keeps its place when its level rises": {
    send: [make(SkillMSG, { id: 1101, equip: 1 }), make(SkillMSG, { id: 1101, lv: 3 })],
    record: { skillArr: [{ id: 1001 }, { id: 1101, lv: 3, equip: 1 }] },
  },
  "claims are noted once, and an unknown period is passed over": {
    send: [
      make(ActiveMsg, { type: 1, cfgId: 101 }),
      make(ActiveMsg, { type: 3, cfgId: 201 }),
      make(ActiveMsg, { type: 2, cfgId: 7 }),
      make(ActiveValUpdateGS2C, { type0: 0, type: 1, curVal: 9 }),
    ],
    record: { activeData: { idArr: [101], weekIdArr: [201] } },
    event: Ev.ACTIVE_TASK_DATA_CHANGE,
    raised: [[]],
  },
  "a chapter goal is noted once": {
    send: [5, 5].map((val) => make(VQ_ChapterMsg, { type: 1, val })),
    record: { vq_exploreChapterData: { coArr: [5] } },
    event: Ev.VQ_UPDATE_CHAPTER_REWARD_ID,
    raised: [[]],
  },
  "the main task moves on, a title task does not touch it": {
    send: [{ curId: 1097, val: 1 }, { curId: 1098 }, { curId: 30_101, type: 2, val: 7 }].map(
      (values) => make(NewTaskData, values),
    ),
    record: { newTask: { curId: 1098, val: 0 } },
    event: Ev.NEW_TASK_CHANGE,
    raised: [[false], [true]],
  },
  "the cross-server arena": {
    send: [
      make(JJCDataUpdateGS2C, { rank: 12, left_count: 3 }),
      make(JJCRewardTakenGS2C, { reward_type: 2 }),
    ],
    record: {
      jjcData: { rank: 12, left_count: 3, day_reward_taken: false, week_reward_taken: true },
    },
  },
  "protection reaches the logs of the common arena only": {
    send: [
      make(ArenaLogMarkReadGS2C, { logUserList: logs }),
      make(ArenaProtectedTimeGS2C, { username: "乙", protectTime: 77 }),
      make(ArenaProtectedTimeGS2C, {
        username: "甲",
        protectTime: 88,
        arenaType: enumArenaType.advance,
      }),
    ],
    record: {
      arenaData: {
        logUserList: [
          { username: "甲", protectTime: 0 },
          { username: "乙", protectTime: 77 },
        ],
      },
    },
  },
  "a dragon vein opens": {
    send: [make(VQ_OpenLoong_Msg, { openId: 2 })],
    record: { vq_antiqueData: { loong: 2 } },
    event: Ev.VQ_LOONG_CHANGE,
    raised: [[]],
  },
  "a guild boss reward of any rank is told": {
    send: [1, 3].map((rank_type) => make(FamilyBossTakeRankRewardGS2C, { rank_type })),
    record: {},
    event: Ev.FAMILY_BOSS_USER_DATA_CHANGED,
    raised: [[], []],
  },
  "the next shooting wave": {
    send: [
      make(ShootBoxRandomNextGS2C, { shootBox_next_event_show_count: 6, shootBox_left_count: 2 }),
    ],
    record: { taskData: { shootBox_next_event_total_count: 6, shootBox_left_count: 2 } },
    event: Ev.ON_SHOOT_BOX_LEFT_COUNT_CHANGED,
    raised: [[]],
  },
};

test.each(Object.entries(CASES))("%s", async (_, { send, record, event, raised = [] }) => {
  const { player } = await startGame();
  // Listening starts after the game has, so events raised while it loads are not counted.
  const events = event ? heard(event) : [];
  for (const notice of send) player.send(notice);
  await play();
  expect(DC.selfVo).toMatchObject(record);
  // Each heard entry begins with the event itself, which is cut off to leave the arguments.
  expect(events.map(([, ...args]) => args)).toEqual(raised);
});

test("a change of looks goes by its kind, a refreshed record by its name", async () => {
  const { player } = await startGame({ player: "created" });
  const changes = heard(Ev.VQ_NICKNAME_OR_HEADICON_CHANGED);
  // The first number is the kind of look, the second the new value: kind 3 sets the head icon,
  // kind 2 the chat frame. The icon 3 is refused, so the event comes twice, once for the accepted
  // icon and once for the pushed frame.
  GSMIns.send(eCmdType.changeTitle, [3, 2]);
  GSMIns.send(eCmdType.changeTitle, [3, 3]); // not his
  player.push(eCmdType.changeTitle, { numbers: [2, 7] });
  // The name selects the part of the record that the text replaces; a name that is not known is
  // passed over without harm.
  player.pushNamed(eCmdType.userDataRefresh, "VQ_SkillTree", ['{"4":2}']);
  player.pushNamed(eCmdType.userDataRefresh, "Other", ["{}"]);
  await play();
  const { headIcon, curChat, vq_rogueData } = DC.selfVo;
  expect([headIcon, curChat, changes.length, vq_rogueData.skillTree]).toEqual([2, 7, 2, { 4: 2 }]);
});

test("the activities outlive their message, and deleted pieces leave their own bag", async () => {
  const { player } = await startGame();
  const events = heard(Ev.ACTIVITY_DATA_CHANGE, Ev.UPDATE_BAG);
  const { equipArr, depEquArr } = DC.getBagData();
  // One id is taken from each bag and both go into the same notice. Type 1 concerns `depEquArr`
  // alone, so the piece from `equipArr` must still be found afterwards.
  const equIdArr = [equipArr[0].id, depEquArr[0].id];
  player.send(make(UserActivityData, { listArr: [make(Activity1Data, { id: 9 })] }));
  player.send(make(DelEquipGS2C, { type: 1, equIdArr }));
  await play();
  // The list is read from the activity manager after the message has been handled, so it must have
  // been kept there.
  expect(VQActivityManager.ins.userActivityData.listArr).toMatchObject([{ id: 9 }]);
  expect(equIdArr.map((id) => DC.getEquipById(id)?.id)).toEqual([equIdArr[0], undefined]);
  expect(events).toEqual([[Ev.ACTIVITY_DATA_CHANGE, 0], [Ev.UPDATE_BAG]]);
});

test("an arena reward is shown with the rank that it pays for; a card's fragments are kept", async () => {
  const { player } = await startGame({
    // The waiting weekly reward is stored as the rank that earned it, here 14, and becomes 0 when
    // it is taken.
    prepare: ({ data }) => (data.arenaData.weekReward = 14),
    stock: { 230: 0 },
  });
  // The game's own popup listeners are removed so that nothing really opens. `heard` must come
  // after this, or its listener would be removed as well.
  E.ins.offAll(Ev.START_POPUP);
  const popups = heard(Ev.START_POPUP);
  player.send(make(ArenaRewardTakenGS2C, { rewardType: 1, invArr: [grant(player, [[230, 5]])] }));
  player.send(make(OneFamilyCardShopData, { cardId: 3, count: 8 }));
  await play();
  // The text gives the rank of the period, 14, although the record holds 0 by the end, so the rank
  // has to be read before the claim clears it.
  expect(popups.map((popup) => popup.at(-1))).toEqual(["本期排名：14"]);
  expect([DC.selfVo.arenaData.weekReward, DC.getItemCostNum(230)]).toEqual([0, 5]);
  expect(DC.familyCardShop.arr).toMatchObject([{ cardId: 3, count: 8 }]);
});
