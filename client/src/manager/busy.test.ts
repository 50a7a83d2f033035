/*
 * Puts the player into one state after another and checks what may disturb him in each. Every row
 * starts a new game, `enter` brings the state about, and `allowed` tries the five disturbances in
 * turn and returns the names of those that came through. Where a row has an `end`, it is run in
 * the same game and `allowed` is asked again; by then everything has to come.
 */
import { expect, test, vi } from "vitest";
import { stage } from "../../../engine";
import { asOpponent } from "../../../server/features/fights";
import { closeRoom, foundRoom, joinRoom, roomOf } from "../../../server/features/team/rooms";
import { guildOf } from "../../../server/guilds";
import { play, reloadPage, until } from "../../../testing/bench";
import { battleScreen, openSettlement, skipFight, startFighter } from "../../../testing/fights";
import { mainScreen } from "../../../testing/mainScreen";
import { enterFloor } from "../../../testing/playModes";
import { logIn, type RunningGame } from "../../../testing/startGame";
import { opened } from "../../../testing/walking";
import { untilRest } from "../../../testing/exploring";
import { enumTaskType, eTeambattleType, eTeamLeaveReason } from "../../message/enums";
import { JoinNewSceneGS2C } from "../../message/game/FightMsg";
import { BulletManager } from "../module/chat/BulletManager";
import { ChatContentVo } from "../module/chat/ChatContentVo";
import { onceFree } from "../module/combat/engaged";
import { FGFightDailyLevel } from "../module/combat/manager/FGFightDailyLevel";
import { FGFightMainBoss } from "../module/combat/manager/FGFightMainBoss";
import { VQServerCombatMgr2 } from "../module/combat/manager/server-combat-2";
import { tricks } from "../module/fakeWorld/scope";
import { JumpView } from "../module/jump/JumpView";
import { VQAutoExploreMgr } from "../module/VQAutoExplore/VQAutoExploreMgr";
import { DialogCtrl } from "../module/VQDialog/DialogCtrl";
import { firstEventOf } from "../module/VQLevel/rules";
import { isCalm } from "../module/VQNoviceGuide/data/guideScreens";
import { FriendMgr } from "../module/VQFriend/FriendMgr";
import { VQTeamCtrl } from "../module/VQTeam/VQTeamCtrl";
import { VQExploreDifficultyTbl } from "../tbl";
import { ChatManager } from "./ChatManager";
import { GSMIns } from "./DataCenter";
import { FGUIManager, UINameConst as views } from "./FGUI";

const SETUP = { inGuild: true, cLv: 12, shipGrade: 60, serverDay: 1, chapter: 8 };
const GOAL = { type: eTeambattleType.lingjing, mainland: 1, fightType: 1 };
const [EXPLORING, STORY, DUNGEON] = [1211, 1508, 114];
/**
 * `toEqual` compares lists with their order, so these stand as `allowed` pushes them. A row whose
 * `comes` has another order fails even when the same things came.
 */
const ALL = ["a lesson", "a jump", "a friend's dog", "his team", "news"];

/** Each asks whether he is busy, and acts by that. */
async function allowed(): Promise<string[]> {
  const comes: string[] = [];
  if (isCalm()) comes.push("a lesson");
  if (!JumpView.whyNot(EXPLORING)) comes.push("a jump");
  // The spy stands in for the sending, so a call by itself counts as the answer. It is restored at
  // once, because `allowed` can run twice in one test.
  const asked = vi.spyOn(FriendMgr.ins, "sendFriendPartnerData").mockReturnValue();
  ChatManager.onPartnerShare(Object.assign(new ChatContentVo(), { content: "||柳青" }));
  if (asked.mock.calls.length > 0) comes.push("a friend's dog");
  asked.mockRestore();
  const go = vi.fn();
  // Only a call made at once counts, since `go` is looked at before any time passes. A callback
  // that is put off leaves "his team" out, and when it comes later it can't disturb the second
  // round, which has a `go` of its own.
  onceFree(go, {});
  if (go.mock.calls.length > 0) comes.push("his team");
  BulletManager.addBroadcast(1, "远方的消息".repeat(9), false, false);
  // News is the one disturbance that needs time before it can be seen. The four above are asked
  // before this wait, so they tell of the moment at which `allowed` was called, and the news of
  // 1100 ms later.
  await play(1100);
  const news = FGUIManager.ins.getActivePanel(views.VQNoticeView.uiName);
  if (news?.ui.m_band.visible) comes.push("news");
  return comes;
}

async function beginFight(): Promise<void> {
  VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(1));
  await battleScreen();
}

/** Another app has had him for a while. */
async function readResult(): Promise<void> {
  await beginFight();
  // The page is hidden for 3000 ms in mid-fight and shown again before the skip, so the result
  // belongs to a fight that has been through such a pause.
  stage.pageVisible = false;
  await play(3000);
  stage.pageVisible = true;
  await skipFight();
  await until(openSettlement);
  await play(1500);
}

/** The exploration's own fight, below the letters that he reads. */
async function fightBelow(): Promise<void> {
  await untilRest();
  VQAutoExploreMgr.ins.switchButton(true);
  FGUIManager.ins.show(views.VQMailView);
  const boss = firstEventOf(VQExploreDifficultyTbl.rows[0].chapterId);
  // `isFightThere` counts a claim only while its `isActiveOpen` is true. With false here, a claim
  // by this fight doesn't make the player busy, and the row can expect `ALL`.
  const fight = Object.assign(new FGFightMainBoss(boss), { isActiveOpen: false });
  // `begin` is tried again with the same fight until it returns something true, so being turned
  // down at first doesn't fail the row.
  await until(() => VQServerCombatMgr2.ins.begin(fight));
  await battleScreen();
}

/** In the hall of a team whose seats are taken. */
async function fillTeam({ server, player }: RunningGame) {
  // Residents with a team and members of the player's own guild are passed over. The first two of
  // the others join, which makes three with the player.
  const free = server.residents.filter((one) => !roomOf(one) && guildOf(one) !== guildOf(player));
  const room = foundRoom(player, GOAL, true);
  for (const one of free.slice(0, 2)) joinRoom(one, room);
  VQTeamCtrl.rTeamOnlineInfo();
  await opened(views.VQTeamHallView);
}

/**
 * The scene is sent from the server's side with no request before it, so the client learns of the
 * duel only by this message.
 */
async function duel({ player, server }: RunningGame): Promise<void> {
  const userList = [player, server.residents[40]].map(asOpponent);
  player.send(JoinNewSceneGS2C.with({ taskType: enumTaskType.type_arena, userList }));
  await play(400);
}

async function cutLine({ network }: RunningGame): Promise<void> {
  network.cut();
  // The order of the two waits matters. Right after the cut the client may not have noticed it,
  // and a wait for `!isReconnecting` alone could end before the line was lost at all.
  await until(() => GSMIns.isReconnecting);
  await until(() => !GSMIns.isReconnecting && !GSMIns.isCatchingUp);
  await play(1000);
}

/**
 * Only the page starts anew. The same server is handed on, so the player logs in to the world in
 * which his fight began.
 */
async function reload({ server }: RunningGame): Promise<void> {
  reloadPage(server);
  await logIn();
  await mainScreen();
  await untilRest();
}

async function goBack(): Promise<void> {
  tricks().enterNormal();
  await play(300);
  await mainScreen();
  await play(1000);
}

interface Row {
  state: string;
  enter(running: RunningGame): Promise<unknown>;
  comes: string[];
  /** By it he is free again, and all comes. */
  end?(running: RunningGame): Promise<unknown>;
}

const rows: Row[] = [
  { state: "rests", enter: async () => {}, comes: ALL },
  {
    state: "hears a story",
    async enter() {
      DialogCtrl.ins.showNow(STORY);
      await opened(views.VQDialogView);
    },
    comes: ["a jump"],
    // The cut must not end the story: its view has to be there afterwards, and only the skip frees
    // him. Without the check, the `?.` below would pass silently over a view that is gone.
    async end(running) {
      await cutLine(running);
      expect(FGUIManager.ins.getActivePanel(views.VQDialogView.uiName)).toBeDefined();
      FGUIManager.ins.getActivePanel(views.VQDialogView.uiName)?.onClickSkip();
      await play(500);
    },
  },
  {
    state: "has asked for a fight",
    // Unlike `beginFight`, this doesn't wait for the battle's screen, so `allowed` starts asking
    // right after `begin` was called. He has to count as busy from then on.
    enter: async () => void VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(1)),
    comes: [],
  },
  { state: "fights until the line is cut", enter: beginFight, comes: [], end: cutLine },
  { state: "fights as he loads the page anew", enter: beginFight, comes: [], end: reload },
  {
    state: "reads a fight's result",
    enter: readResult,
    comes: ["a jump"],
    // No `play` follows, so the result has to stop counting as soon as its window is closed.
    end: async () => openSettlement()?.close(),
  },
  { state: "reads his letters while the exploration fights below", enter: fightBelow, comes: ALL },
  { state: "is called to a duel, whose line is cut", enter: duel, comes: [], end: cutLine },
  {
    state: "stands in his team's hall, and is put out",
    enter: fillTeam,
    comes: ["a jump", "a friend's dog"],
    // `enter` has founded the room and the player is still in it, which is what the `!` relies on.
    // The room is closed on the server, and the 500 ms let the client hear of it.
    async end({ server, player }) {
      closeRoom(server, roomOf(player)!, eTeamLeaveReason.specialLeave);
      await play(500);
    },
  },
  {
    state: "is in the labyrinth",
    enter: async () => {
      enterFloor(1);
      await opened(views.VQRogueBattleView);
    },
    comes: [],
    end: goBack,
  },
  {
    state: "is in a dungeon",
    enter: async () => {
      tricks().enterBigWorldTinyMap(DUNGEON);
      await play(300);
      await mainScreen();
    },
    comes: ["a jump", "his team"],
    end: goBack,
  },
];

test.each(rows)("who $state", async ({ enter, comes, end }) => {
  const running = await startFighter(SETUP);
  await enter(running);
  const first = await allowed();
  await end?.(running);
  // A row without an `end` is asked once, and `ALL` fills the second place so that the comparison
  // keeps one form for both kinds.
  const then = end ? await allowed() : ALL;
  expect([first, then]).toEqual([comes, ALL]);
});
