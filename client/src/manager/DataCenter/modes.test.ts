/*
 * Plays the game's modes from the client's side against the server's own rules: the expedition,
 * the tomb and the pet tower, then changed record fields, land boxes and privileges. Each test
 * starts its own game, sends commands with `ask` or has the server's player push news, and
 * compares refusals, `DC` fields and raised events with what is expected. Pushed news needs `play`
 * or `until` before it is looked at, since it reaches the client later. Time moves by `skip`, so
 * daily limits and regrowth are tested without waiting.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { clearStorey, towerOf } from "../../../../server/features/petTower";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock, skip } from "../../../../testing/commands";
import { heard } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import { PrivilegeEm, TombCell } from "../../../message/enums";
import { cTomb } from "../../../message/vq/playModeData";
import { PetMgr } from "../../module/VQPet/PetMgr";
import { PetTowerTbl, VQPetTbl, VQPrivilegeTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { EventName as Ev } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";
import { DataCenter, DC, GSMIns } from ".";

const TORCH = 210;

describe("the expedition", () => {
  // The count of 18 includes the 10 bought dice, so 8 were there before the purchase. The loop
  // throws until none is left, which uses up both sorts.
  test("grown dice go first, then bought ones; laps and points pay once", async () => {
    const { player } = await startGame();
    expect((await ask(Cmd.expeditionQuanReward)).refusal).toBe("攒到30分再来");
    await ask(Cmd.expeditionBuyDice, [10]);
    expect((await ask(Cmd.expeditionBuyDice, [1])).refusal).toBe("今天买够了，明天再来");
    expect([DataCenter.expeditionDiceCount, DataCenter.expeditionBuyDiceCount]).toEqual([18, 10]);
    let walked = 0;
    while (DataCenter.expeditionDiceCount > 0) {
      // The second number of the reply is how far the throw went; the sum is checked against the
      // final cell below.
      walked += (await ask(Cmd.expeditionDice)).value2[1];
      if (DC.expeditionData.offer.length > 0) await ask(Cmd.expeditionTreasure, [1]);
    }
    // `step` and `score` are copied as numbers here, so the claim below can be compared with the
    // state before it.
    const { step, lattice, score } = DC.expeditionData;
    expect((await ask(Cmd.expeditionDice)).refusal).toBe(Refused.TooFewItems);
    // The walk starts at cell 0 and wraps at the end of the lattice, so only the remainder of the
    // sum counts.
    expect([step, lattice.includes(0 as never)]).toEqual([walked % lattice.length, false]);
    await ask(Cmd.expeditionQuanReward);
    expect(DC.expeditionData).toMatchObject({ step, score: score - 30, scoreRewardIdx: 1 });
    expectSameStock(player);
    // The pool was emptied above, so the 2 dice found after nine hours have all grown since.
    await skip(9 * SECONDS_PER_HOUR);
    expect(DataCenter.expeditionDiceCount).toBe(2);
  });

  test("the day of the purchases ends at the game's midnight, wherever the phone is", async () => {
    // Los Angeles has its midnight at another moment than the game, so a day counted by the
    // phone's clock would fail here.
    vi.stubEnv("TZ", "America/Los_Angeles");
    onTestFinished(() => void vi.unstubAllEnvs());
    await startGame();
    const midnight = dayStart(ServerTime.serverTime) + SECONDS_PER_DAY;
    // Three dice bought an hour before midnight still count two seconds before it, which leaves 10
    // - 3 = 7 on the label. The next skip of two seconds lands exactly on midnight, which already
    // belongs to the new day.
    Object.assign(DC.expeditionData, { diceTime: midnight - SECONDS_PER_HOUR, diceCount: 3 });
    await skip(midnight - ServerTime.serverTime - 2);
    expect(DataCenter.expeditionBuyDiceCount).toBe(3);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.ExpeditionBuyView);
    const { ui } = await opened(UINameConst.ExpeditionBuyView);
    expect(ui.m_left.text).toBe("今天还能买 7 颗，最多 10 颗");
    await skip(2);
    expect([DataCenter.expeditionBuyDiceCount, DC.expeditionData.diceCount]).toEqual([0, 0]);
    // The open view must renew its label by itself, so the test waits for the text instead of
    // opening the view again.
    await until(() => ui.m_left.text === "今天还能买 10 颗，最多 10 颗");
  });
});

describe("the tomb", () => {
  test("is asked for once, and opens on the layers or on the run under way", async () => {
    const { player } = await startGame({ stock: { [TORCH]: 2 } });
    const send = vi.spyOn(GSMIns, "sendLists");
    // The second call comes while the first is unanswered. It sends nothing more, yet its `true`
    // still counts, since the view opens.
    DataCenter.reqTombData(false);
    DataCenter.reqTombData(true);
    await until(() => FGUIManager.ins.getActivePanel("VQAncientTombView"));
    expect([DC.tombMaxLayer, DC.tombData, DataCenter.isReqTombData]).toEqual([0, undefined, false]);

    const refusals = [];
    // The pairs are layer and rate, as the accepted [1, 2] comes back as `curLayer` 1 and `rate`
    // 2. Their order matters: once that pair has started a run, a further entry is refused as
    // outdated, so the other refusals must be provoked before it.
    for (const value of [
      [2, 1],
      [1, 4],
      [1, 3],
      [1, 2],
      [1, 1],
    ])
      refusals.push((await ask(Cmd.enterTomb, value)).refusal);
    expect(refusals).toEqual([
      Refused.LayerLocked,
      Refused.BadRequest,
      Refused.TitleTooLow,
      0,
      Refused.Outdated, // one run at a time
    ]);
    expect(DC.tombData).toMatchObject({
      curLayer: 1,
      rate: 2,
      event: { 25: { type: TombCell.GreatChest, x: 5, y: 5 } },
    });
    // With a run under way the same call opens the scene instead of the layers. The count below
    // covers the whole test: the data came once and is not asked for again.
    DataCenter.reqTombData(true);
    await until(() => FGUIManager.ins.getActivePanel("VQAncientTombSceneView"));
    expect(send.mock.calls.filter(([command]) => command === Cmd.getTombData)).toHaveLength(1);

    await ask(Cmd.tombBuyTicket, [4]);
    for (let day = 0; day < 2; day++) await skip(SECONDS_PER_DAY);
    expect(DC.getItemCostNum(TORCH)).toBe(5);
    expectSameStock(player);
  });

  test.each(["refused", "cut off", "offline"])(
    "a request that is %s can be made again",
    async (fate) => {
      const { player, network } = await startGame();
      if (fate === "offline") {
        // Cutting the network is not noticed at once, so a harmless command is sent until `send`
        // reports failure; only then is the client truly offline.
        network.cut();
        await until(() => !GSMIns.send(Cmd.ex_sellasklist, [3]));
      }
      if (fate === "refused")
        vi.spyOn(player, "push").mockImplementationOnce((command) =>
          player.pushRefusal(command, "3069"),
        );
      DataCenter.reqTombData(true);
      // The cut comes after the request has left but before `play` lets the reply arrive.
      if (fate === "cut off") network.cut();
      await play();
      if (fate === "cut off") await until(() => !GSMIns.isCatchingUp);
      // The flag must be cleared although no data came, or every later request would be held back
      // as a duplicate.
      expect([DataCenter.isReqTombData, DC.tombMaxLayer]).toEqual([false, undefined]);
      // The request is repeated inside the wait, because an attempt made before the connection is
      // back may fail as well.
      await until(() => {
        DataCenter.reqTombData(false);
        return DC.tombMaxLayer === 0;
      });
      // The failed request wanted the view, the repeated one does not; the old wish must not
      // survive the failure.
      expect(FGUIManager.ins.getActivePanel("VQAncientTombView")).toBeFalsy();
    },
  );

  test("a run whose reply was lost with the connection is found again", async () => {
    const { player, network } = await startGame({ tombMaxLayer: 1, stock: { [TORCH]: 1 } });
    await ask(Cmd.getTombData);
    // The server has handled the entry when it pushes, and the cut replaces that push, so the run
    // exists there while the client knows nothing of it. Mocking only after `getTombData` is
    // answered keeps the single use for `enterTomb`.
    vi.spyOn(player, "push").mockImplementationOnce(() => network.cut());
    GSMIns.send(Cmd.enterTomb, [2, 1]);
    await until(() => DC.tombData?.curLayer === 2);
    expectSameStock(player);
  });

  test("hit points go from fight order to the formation's slots", async () => {
    const { player } = await startGame();
    const positions = PetMgr.UI_PET_POSITION_MAP_FIGHT_POSITION as Map<number, number>;
    // The map is shared by the whole module, so its entries are copied first and put back even if
    // the test fails.
    const usual = [...positions];
    onTestFinished(() => usual.forEach(([slot, position]) => positions.set(slot, position)));
    // Slot 1 takes fight position 2 and so 20, slot 2 takes position 3, for which there is no
    // value, and slot 3 takes position 1 and so 10.
    positions.set(1, 2).set(2, 3).set(3, 1);
    player.push(Cmd.enterTomb, {
      numbers: [3, 0],
      texts: [toJson({ ...new cTomb(), hps: [10, 20] })],
    });
    player.push(Cmd.enterTomb, { numbers: [4, 0], texts: [""] });
    await play();
    expect([DC.tombData?.hps, DC.tombMaxLayer]).toEqual([[20, undefined, 10], 4]);
  });
});

test("the pet tower keeps its lineup, cards and wounds for a day, and its first rewards for good", async () => {
  const { player } = await startGame();
  const events = heard(Ev.VQ_PET_TOWER_SET, Ev.VQ_PET_TOWER_REWARD);
  const [first, second] = player.data.deputyData.deputyPosArr.map(({ deputy }) => deputy.id);
  // A pet may not stand twice in the lineup, and one that the player does not own is refused too.
  for (const [ids, refusal] of [
    [[first, first], Refused.BadRequest],
    [[999], Refused.Outdated],
  ])
    expect((await ask(Cmd.petTowerSet, [], [toJson(ids)])).refusal).toBe(refusal);
  await ask(Cmd.petTowerSet, [], [toJson([first, second])]);
  expect(DC.getPetTowerProp(1, "HP")).toBeGreaterThan(0);
  // An empty slot and an unknown property both give 0 instead of failing.
  expect([DC.getPetTowerProp(2, "HP"), DC.getPetTowerProp(0, "NONE")]).toEqual([0, 0]);

  const floor = PetTowerTbl.getAllCfg().find(({ buff }) => buff)?.storey ?? 0;
  // Wounds are in ten-thousandths of full health: 5000 leaves the first pet at half, 0 means that
  // the second has fallen. Once a storey is won, the lineup can no longer be changed.
  for (let won = 0; won < floor; won++) player.send(clearStorey(player, [5000, 0]));
  expect((await ask(Cmd.petTowerSet, [], [toJson([first])])).refusal).toBeTruthy();
  expect(DC.getPetTowerProp(0, "HP") / DC.getPetTowerProp(0, "MAXHP")).toBeCloseTo(0.5);
  const offer = DC.petTower?.selCards[floor] ?? [];
  // Cards up to 30 are looked for because they stay in `cards`; healing cards such as 32 and 35
  // work at once and are not kept. The command counts choices from 1, hence `kept + 1`.
  const kept = offer.findIndex((id) => id <= 30);
  await ask(Cmd.petTowerTreasure, [floor, kept + 1]);
  expect((await ask(Cmd.petTowerTreasure, [floor, kept + 1])).refusal).toBe(Refused.Outdated);
  expect([DC.petTower?.cards, DC.petTower?.selCards]).toEqual([[[offer[kept], 1]], {}]);

  const refusals = [];
  for (const layer of [floor + 1, floor, floor])
    refusals.push((await ask(Cmd.petTowerReward, [layer])).refusal);
  expect([refusals, DC.petTower?.rewardLayer]).toEqual([
    [Refused.ConditionUnmet, 0, Refused.AlreadyClaimed],
    floor,
  ]);
  // One event of each kind in all, so the refused lineups and claims raised none.
  expect(events.flat()).toEqual([Ev.VQ_PET_TOWER_SET, Ev.VQ_PET_TOWER_REWARD]);
  expectSameStock(player);
  await skip(SECONDS_PER_DAY);
  // The new day clears lineup, cards and progress, but `rewardLayer` stays, so a first reward
  // cannot be claimed again.
  expect(DC.petTower).toMatchObject({ layer: 1, pets: [], cards: [], rewardLayer: floor });
});

// `health` is the percentage per slot after the choice, by default the unchanged wounds;
// `stronger` lists the pet types whose attack must rise. Card 32 adds 50 points and stops at 100,
// so 60 becomes 100 and 20 becomes 70, while the fallen stay at 0. Card 35 brings only the first
// fallen pet back, at 40.
test.each([
  { card: 32, does: "heals who stands, up to full", health: [0, 100, 70, 0, 100] },
  { card: 35, does: "wakes the first who has fallen", health: [40, 60, 20, 0, 100] },
  { card: 1, does: "strengthens all", stronger: [1, 2, 3] },
  { card: 22, does: "strengthens one kind", stronger: [1] },
  { card: 22, does: "may be left lying", choice: -1 },
])("the tower's card $card $does", async ({ card, choice = 1, health, stronger = [] }) => {
  const { player } = await startGame({ petTowerLayer: 1 });
  player.send(clearStorey(player, [0, 6000, 2000, 0, 10_000]));
  // The offer is overwritten on the server after the storey is cleared, so the choice meets the
  // tested card whatever was drawn.
  towerOf(player).selCards[2] = [card];
  await play();
  const pets = DC.petTower?.pets ?? [];
  const props = (key: string) => pets.map((_, slot) => DC.getPetTowerProp(slot, key));
  const attack = props("ATK");
  await ask(Cmd.petTowerTreasure, [2, choice]);
  expect(props("HP").map((hp, slot) => Math.round((100 * hp) / props("MAXHP")[slot]))).toEqual(
    health ?? [0, 60, 20, 0, 100],
  );
  expect(props("ATK").map((now, slot) => now > attack[slot])).toEqual(
    pets.map(({ cfgId }) => stronger.includes(VQPetTbl.getCfg(cfgId)?.type ?? 0)),
  );
  expect(DC.petTower?.cards).toEqual(stronger.length > 0 ? [[card, 1]] : []);
});

test("changed fields count only under the player record's name", async () => {
  const { player } = await startGame({ cLv: 5 });
  const events = heard(Ev.ExporeChapterDataMsg);
  // The texts are field name and value in turn. Under another record's name they must neither
  // change `cLv` nor raise the event.
  player.pushNamed(Cmd.userDataChg, "OtherDataGS2C", ["cLv", "6"]);
  await play();
  expect([DC.selfVo.cLv, events]).toEqual([5, []]);
});

test("a land's box opens once, and only behind its boss", async () => {
  const { player } = await startGame();
  const events = heard(Ev.VQ_EXPLORE_BOX_DATA_CHANGE);
  const refusals = [];
  for (const land of [3, 3, 4]) refusals.push((await ask(Cmd.exploreChapterBox, [land])).refusal);
  expect(refusals).toEqual([0, Refused.AlreadyClaimed, Refused.ConditionUnmet]);
  expect(DC.selfVo.z7z8Data.exBox).toEqual({ 3: { status: 1, cStr: "" } });
  // Three requests raise one event, because the two refused ones change nothing.
  expect([events.length, DC.getItemCostNum("GOLD")]).toEqual([1, 1340]);
  expectSameStock(player);
});

test("only a privilege that is held can be switched on; broken news changes nothing", async () => {
  const { player, errors } = await startGame({ cLv: 5 });
  const { ExploreSpeed2, ExploreSpeed3 } = PrivilegeEm;
  expect(
    [ExploreSpeed2, ExploreSpeed3].map((type) => VQPrivilegeTbl.getValue(type, DC.privilegeData)),
  ).toEqual([1, 0]);
  GSMIns.send(Cmd.userPrivilege, [ExploreSpeed2, 1]);
  expect((await ask(Cmd.userPrivilege, [ExploreSpeed3, 1])).refusal).toBe(Refused.NoRight);
  for (const text of ["{", "{}"]) player.push(Cmd.updatePrivilege, { texts: [text as never] });
  await play();
  expect(DC.privilegeData.privilege2).toEqual({ [ExploreSpeed2]: 1 });
  // `splice(0)` takes the errors out of the list while reading them; the two pushes together
  // report just one.
  expect(errors.splice(0)).toHaveLength(1);
});
