/*
 * Plays the novice guide from a new account up to the first boss and the later ticket draws. Each
 * test has startGame put a player at some stage, lets followGuide, play or until move the time on,
 * and then compares the fingers shown, the step reached and what the player owns. The client is
 * read through guide() and DC, the server through `player`. A reloadPage with the same server,
 * followed by logIn, tells what was really stored from what only the page knew.
 */
import { expect, test } from "vitest";
import { canTap, clock, sound, tap, tapText, timer } from "../../../../engine";
import { LONG_FRAME_MS, play, reloadPage, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { clearDots } from "../../../../testing/dots";
import { followGuide } from "../../../../testing/guided";
import { mainScreen } from "../../../../testing/mainScreen";
import { pointedAt } from "../../../../testing/newcomer";
import { logIn, startGame } from "../../../../testing/startGame";
import { newEquip } from "../../../../server/players";
import { standAt } from "../../../../server/players/beginner";
import { setCustomData } from "../../../../server/players/customData";
import { eCmdType } from "../../../message/commands";
import { CustomIndexEm, CustomKey, enumStatus } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { firstSounds } from "../../manager/firstSounds";
import { furthestExploreEvent, VQNoviceGuideTbl } from "../../tbl";
import { WorldObjectMgr } from "../fakeWorld/worldObject/WorldObjectMgr";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { mayRise } from "../VQPlayerLevel/levelUpTasks";
import { VQNoviceGuideCtrl } from "./ctrl/VQNoviceGuideCtrl";
import { VQGuideWaitSquarePlay } from "./executor/VQGuideWaitSquarePlay";

/**
 * Fifteen minutes, given to the runner as the limit of a single test that plays through many rows.
 */
const WHOLE_CHAPTER_MS = 900_000;
const [BOSS_HEAD, TICKET] = [7630, 201];
const HOW_IT_BEGAN = 8101;
/** What is advised for the first boss. */
const NEEDED_POWER = 16_500;
const guide = () => VQNoviceGuideCtrl.ins;
/**
 * Undefined while no row is carried out. It is a function because the executor changes from row to
 * row and with a reload, so a value kept from before would be stale.
 */
const rowId = () => guide().executor?.guideConfig.id;

test(
  "a new account is led by taps from its creation to the first boss, dressed and with a pet",
  async () => {
    const { player } = await startGame({ player: "new", guided: true });
    tapText("进入游戏");
    const pointed = await followGuide(() => furthestExploreEvent(player.data) >= 3001);

    // The ids stand in the order in which the fingers came, not in rising order: 80 and 81 lie
    // between 5 and 6. An extra, missing or swapped finger fails here.
    expect(pointed).toEqual([2, 3, 4, 5, 80, 81, 6, 7, 8, 9, 76, 77, 10, 11]);
    expect(player.data.equipData.equipPosArr[0].equArr).toHaveLength(1);
    expect(DC.getDeputyLineUp(true).at(1)?.lv).toBeGreaterThan(1);
    // What the guide taught ahead of its task has counted, and the title that follows is in reach.
    expect([player.data.newTask.curId, mayRise()]).toEqual([1012, true]);
    expect(player.data.bagData.getItemCount(BOSS_HEAD)).toBe(1);
    expect(await clearDots()).toEqual([]);
    const effects = sound.history.filter((url) => url.includes("/sfx/"));
    // An effect played anywhere up to here has to be listed in firstSounds, so a new one on this
    // stretch must be added there.
    expect(effects.filter((url) => !firstSounds.includes(url))).toEqual([]);
  },
  WHOLE_CHAPTER_MS,
);

test(
  "opened anew under each finger, the page goes on with the step that is not yet recorded",
  async () => {
    const { server } = await startGame({ player: "created", guided: true });
    // A step that is not yet recorded starts over after the reload, with fingers that were met
    // before. Without this set the loop would stop at the same one again and never get further.
    const seen = new Set<number | undefined>();
    const resumedAt: number[] = [];
    while (guide().stepId < 50) {
      await followGuide(() => !!pointedAt() && !seen.has(rowId()));
      seen.add(rowId());
      reloadPage(server);
      await logIn();
      resumedAt.push(await until(() => guide().stepId));
    }
    // Six fingers, six reloads. After three of them step 40 is still the one to go on with, and
    // the loop ends once 50 is reached.
    expect(resumedAt).toEqual([20, 30, 40, 40, 40, 50]);
  },
  WHOLE_CHAPTER_MS,
);

// The executor reckons its waiting from clock.elapsed, while the first case moves clock.now. In
// the second the 20 seconds do pass, but a hero under way must not use up the row's patience.
test.each([
  { what: "a clock that is set right", happens: () => void (clock.now += 20_000) },
  {
    what: "a hero whose way takes long",
    async happens() {
      const walk = {};
      // Written again in each frame, so that the way does not end early if the game sets the flag
      // itself. The empty object only serves as the owner by which clearAll ends this loop.
      timer.frameLoop(1, walk, () => (WorldObjectMgr.ins._isStepFinish = false));
      await play(20_000);
      timer.clearAll(walk);
      WorldObjectMgr.ins._isStepFinish = true;
    },
  },
])("$what takes no finger away that is still to come", async ({ happens }) => {
  const { server } = await startGame({ player: "created", guided: true });
  await followGuide(() => !!pointedAt());
  reloadPage(server);
  await logIn();
  // What happens has to fall between the row's init and its first finger, for in that time
  // keepWaiting may still end the row unseen.
  await until(() => guide().executor?.isInited);
  await play(100);
  await happens();
  await until(pointedAt);
  expect(rowId()).toBe(2);
});

test("the skip button ends the whole step, frees the screen, and the step stays away", async () => {
  const { server } = await startGame({
    player: "created",
    guided: true,
    chapter: 2,
    pointsCleared: 3,
  });
  const { main } = await mainScreen();
  await until(() => (dismissPopups(), pointedAt()));
  expect([rowId(), canTap(main.ui.m_midBtns.m_tanbao), FGUIManager.isSpecial2()]).toEqual([
    4,
    false,
    true,
  ]);

  tapText("跳过引导");
  await play(500);
  // Row 5 is passed over together with row 4, because the skip ends their step and not just the
  // row under the finger.
  expect([rowId(), canTap(main.ui.m_midBtns.m_tanbao), FGUIManager.isSpecial2()]).toEqual([
    6,
    true,
    false,
  ]);
  reloadPage(server);
  await logIn();
  expect(guide().stepId).toBe(50);
});

test("who has outgrown every step is no novice any more", async () => {
  await startGame({
    prepare: (player) =>
      setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, 0),
  });
  await until(() => !DC.isNovice());
  expect([guide().stepId, guide().isStepComplete(999)]).toEqual([0, true]);

  // Run by hand and without init, the row listens to no event, so only its own keepWaiting can
  // finish it.
  const row = new VQGuideWaitSquarePlay();
  row.guideConfig = new VQNoviceGuideTbl();
  row.execute();
  await play(100);
  // Five minutes go by at one stroke, which must not count as waiting. The one second played next
  // is below the 2 of REST_SECONDS, so the row stays open; the ten seconds after that complete it.
  clock.step(300_000);
  await play(1000);
  expect(row.isCompleted).toBe(false);
  await play(10_000, 100);
  expect(row.isCompleted).toBe(true);
  // finish leaves the frame loop running that execute has started; exit releases it.
  row.exit();
});

test("who has not opened the mail with the ten tickets has them where the guide asks for ten draws", async () => {
  const { player } = await startGame({ player: "created", chapter: 4, pointsCleared: 15 });
  const held = () => DC.getItemCostNum(TICKET);
  const before = held();
  const mail = await until(() => VQMailMgr.getMailDataById(5100).at(0));
  standAt(player, 4, 16);
  await ask(eCmdType.plazaPrivilegeInfo);
  // Measured against the number held before, so tickets he already had do not matter. The mail
  // must then count as collected, or its ten could be taken a second time.
  await until(() => held() === before + 10);
  expect([mail.isGetBonus, VQMailMgr.ins.mailRedCount]).toEqual([enumStatus.yilingqu, 0]);
});

test("whoever is handed his tickets only there is led to the open hall, and draws", async () => {
  await startGame({
    ...{ player: "created", guided: true, chapter: 4, pointsCleared: 15 },
    prepare: (player) =>
      setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, 150),
  });
  const pets = Object.keys(DC.deputyDic).length;
  const pointed = await followGuide(() => guide().isStepComplete(160));
  expect(pointed).toEqual(expect.arrayContaining([26, 27, 28]));
  // The step may be complete before the new pet has reached the client, so its arrival is waited
  // for.
  await until(() => Object.keys(DC.deputyDic).length > pets);
});

test("whoever looks into a window first still hears how it all began", async () => {
  await startGame({ player: "created", guided: true });
  FGUIManager.ins.show(UINameConst.VQRoleView);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQRoleView.uiName));
  // The story's row sets its waiting back to zero as long as its screen is found, even beneath
  // another window. These 20 seconds therefore do not make it give up.
  await play(20_000, LONG_FRAME_MS);
  FGUIManager.ins.closePanel(UINameConst.VQRoleView.uiName);
  const story = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName));
  expect(story.dialogGroupId).toBe(HOW_IT_BEGAN);
});

test("whoever is too weak for the first boss is not led into the fight, but offered what lies in his bag", async () => {
  await startGame({
    player: "created",
    guided: true,
    chapter: 2,
    pointsCleared: 20,
    prepare(player) {
      setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, 70);
      setCustomData(player, CustomIndexEm.VQOtherGuide, CustomKey.VQOtherGuideRecord, ["27,1"]);
      // The pieces go into the bag and not into the slots, so there is something to offer him. For
      // the slot with idx 2 it is piece 401_220.
      for (const { idx } of player.data.equipData.equipPosArr)
        player.data.bagData.equipArr.push(newEquip(player, 401_020 + idx * 100));
    },
  });
  const { VQBossAppearView, VQDialogView } = UINameConst;
  await untilRest();
  tap((await mainScreen()).main.ui.m_midBtns.m_tanbao);
  const boss = await until(() => {
    FGUIManager.ins.getActivePanel(VQDialogView.uiName)?.onClickSkip();
    return FGUIManager.ins.getActivePanel(VQBossAppearView.uiName);
  });
  await play(2000);
  expect(pointedAt()).toBeUndefined();
  // Only the client's own value is raised, and that alone brings the finger that stayed away for
  // the two seconds before.
  DC.selfVo.combatPower = NEEDED_POWER;
  expect(await until(pointedAt)).toBe(boss.ui.m_btn_fight);
  boss.close();
  await until("穿上");
});
