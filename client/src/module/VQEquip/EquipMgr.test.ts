/*
 * Plays the equipment manager against a started game and checks that client and server end up with
 * the same data. A typical test sends a request through the client, waits with `until` or `play`
 * for the answer, and then looks at the events heard and the state of both sides. `record` hears
 * only what is raised after it is called, so it has to come before the request. Some tests change
 * the server's player directly to set up a case.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { tapText } from "../../../../engine";
import { privilegesOf } from "../../../../server/features/privileges";
import { grant, newEquip } from "../../../../server/players";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { tapThrough } from "../../../../testing/walking";
import { isBack } from "../../../../testing/windows";
import { eCmdType } from "../../../message/commands";
import { EquipOwner } from "../../../message/enums";
import { EquipDisassembleMSG, EquipPos } from "../../../message/game/UserEquipMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQEquipmentTbl, VQGuildWonderSkillTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { longestIdleTime } from "../VQIdleReward/rules";
import { recalculate } from "../VQProp/growthLines";
import { EquipMgr, RefineState } from "./EquipMgr";
import { scoreBy } from "./rules/score";
import { wornAt } from "./slots";

/** Each event as it is raised: its name, then its arguments. */
function record(...names: EventName[]): unknown[][] {
  // The array is also the owner of its listeners, so two recordings never share one. It goes on
  // filling after it has been returned.
  const heard: unknown[][] = [];
  for (const name of names)
    E.ins.on(name, heard, (...args: unknown[]) => heard.push([name, ...args]));
  return heard;
}

function expectInStep({ data }: Player): void {
  // Returning undefined from the replacer leaves `createguid` out, so it may differ between the
  // sides. Since strings are compared, the order of pieces counts too.
  const state = ({ equipData, bagData, currency, combatPower }: typeof data) =>
    JSON.stringify([equipData, bagData, currency, combatPower], (key, value: unknown) =>
      key === "createguid" ? undefined : value,
    );
  expect(state(DC.selfVo)).toBe(state(data));
}

const inBag = (cfgId: number) => DC.getBagData().equipArr.find((piece) => piece.cfgId === cfgId)!;
const levels = () => DC.getEquipPosArr(0).map((slot) => slot.equipPos.level);

test("a better piece is put on: the old one enters the bag, and client and server agree on the power", async () => {
  const { player } = await startGame();
  const heard = record(EventName.EQUIP_CHANGE);
  // The power has to be read before the belt is put on, because its rise is what tells that the
  // answer has arrived.
  const [belt, power] = [inBag(403750), DC.getHeroPower()];
  expect([7, 1].map((pos) => EquipMgr.ins.checkBetterEquipByPos(pos))).toEqual([true, false]);

  DC.EquipPutonC2GS(7, belt.id);
  await until(() => DC.getHeroPower() > power);
  // Index 6 holds slot 7. The new belt is worn there, and the old one, 403730, lies in the bag.
  expect([DC.getEquipPosArr(0)[6].equipPos.equArr[0].id, inBag(403730).pos]).toEqual([belt.id, 7]);
  expect([heard.length, EquipMgr.ins.checkBetterEquipByPos(7)]).toEqual([1, false]);
  expect(EquipMgr.ins.resetPower(DC.selfVo.propFight1, 30) + EquipMgr.ins.getPetScore()).toBe(
    DC.getHeroPower(),
  );
  expectInStep(player);
});

test("a piece that is called better raises the player's power, and no other does", async () => {
  const { player } = await startGame();
  const { data } = player;
  // Gathers the pieces on which score and power disagree, so a failure lists the very pieces that
  // were misjudged.
  const wrong = data.equipData.equipPosArr.flatMap((slot) => {
    const scoreOf = scoreBy(data, slot.idx);
    const before = { worn: slot.equArr, power: data.combatPower };
    const near = VQEquipmentTbl.getAllCfg().filter(
      ({ type, quality, grade }) => type === slot.idx && quality >= 400 && grade <= 4,
    );
    // Thirty pieces are drawn for each slot from the rows that fit it.
    return Array.from({ length: 30 }, () => newEquip(player, player.chance.pick(near).id)).filter(
      (piece) => {
        slot.equArr = [piece];
        recalculate(data);
        const gain = data.combatPower - before.power;
        // The worn piece goes back and the power is worked out again before the next candidate, so
        // each gain is measured from the same start.
        slot.equArr = before.worn;
        recalculate(data);
        // The comparisons bind tighter than `!==`, so this sets two booleans against each other. A
        // piece with no gain must not score higher than the worn one either.
        return gain > 0 !== scoreOf(piece) > scoreOf(before.worn[0]);
      },
    );
  });
  expect(wrong).toEqual([]);
});

test("what a worn piece allows holds as long as it is worn", async () => {
  const { player, server } = await startGame();
  const idleTime = () => longestIdleTime(privilegesOf(player, server.now));
  const [before, sword] = [idleTime(), player.data.equipData.equipPosArr[0].equArr[0]];
  // The affix is written straight into the server's piece, after the idle time without it was
  // measured. The difference must then be 25 minutes, counted as 1500 seconds.
  sword.affixArr2 = [9603];
  expect([idleTime() - before, EquipMgr.ins.getPrivilegeInfo(sword)]).toEqual([
    25 * 60,
    [{ quality: 6, prop: expect.stringContaining("25分钟") }],
  ]);
});

test("the guild's wonder raises equipment, flatly from its level 20 and by steps from 30", async () => {
  await startGame();
  // Registered before the spies are made, so they are undone even when the expectation fails.
  onTestFinished(() => void vi.restoreAllMocks());
  const skill = Object.assign(new VQGuildWonderSkillTbl(), {
    effect_para: [100],
    effect_para2: [300],
  });
  vi.spyOn(VQGuildMgr.ins, "getWonderSkillCfg").mockReturnValue(skill);
  const factors = [19, 20, 30].map((reached) => {
    vi.spyOn(VQGuildMgr, "checkWonderSkillUnlock").mockImplementation(
      (_, level) => level <= reached,
    );
    // Both values count in ten-thousandths: 100 comes out as 0.01, and two steps of 300 as 0.06.
    return [EquipMgr.ins.getEquipAddValue3()[1], EquipMgr.ins.getEquipAddValue4()];
  });
  // Eight pieces of level 30 are two whole steps of 100.
  expect(factors).toEqual([
    [0, 0],
    [0.01, 0],
    [0.01, 0.06],
  ]);
});

describe("refining", () => {
  test("one step is paid once, however often it is asked for", async () => {
    const { player } = await startGame();
    const heard = record(EventName.VQ_EQUIP_REFINE_ANSWERED);
    // Both requests leave before any answer is in. The slot rises once, from 28 to 29, and the
    // second answer reports false.
    GSMIns.send(eCmdType.EquipRefine, [3, 1, 28], []);
    GSMIns.send(eCmdType.EquipRefine, [3, 1, 28], []);
    await until(() => heard.length === 2);
    expect([levels()[0], heard.map(([, isDone]) => isDone)]).toEqual([29, [true, false]]);
    expectInStep(player);
  });

  test("all slots rise to the role grade, and resonance with them", async () => {
    const { player } = await startGame({ stock: { MONEY: 5_000_000 } });
    GSMIns.send(eCmdType.EquipRefine, [1], []);
    // The run is over when no slot can be refined any more; by then all eight have reached level
    // 30.
    await until(() => !EquipMgr.ins.hasRefinePos());
    expect([EquipMgr.ins.getPosRefineNum(30), DC.selfVo.equipData.refineSuitId]).toEqual([
      [8, 8],
      6,
    ]);
    expectInStep(player);
    // Called for its notice and not for its result: with the flag set, the reason for the refusal
    // floats up on the screen.
    EquipMgr.ins.checkPosCanRefine(1, true);
    await until("精炼等级不能超过角色等级");
  });

  test("without the stones nothing changes", async () => {
    const { player } = await startGame({ stock: { 401: 0 } });
    const before = levels();
    expect(EquipMgr.ins.hasRefinePos()).toBe(false);
    // Sent past the client's own check, which has just said no, so that the refusal comes from the
    // server.
    GSMIns.send(eCmdType.EquipRefine, [1], []);
    await until("没有可以精炼的部位");
    expect(levels()).toEqual(before);
    expectInStep(player);
  });

  test("a slot's state follows its next row", async () => {
    const { errors } = await startGame();
    // Indexing the numeric enum by its value gives the member's name, which keeps the expected
    // list readable.
    const state = (idx: number, level: number) =>
      RefineState[EquipMgr.ins.checkPosState(new EquipPos().copydata({ idx, level }))];
    expect([state(99, 0), state(1, 9), state(1, 10), state(1, 90), state(99, 1)]).toEqual([
      "Refine",
      "Refine",
      "RankUp",
      "Max",
      "Max",
    ]);
    // Exactly one of the five calls reports an error. `splice` takes it out of the list while it
    // is counted.
    expect(errors.splice(0)).toHaveLength(1);
  });
});

describe("breaking up", () => {
  const EVENTS = [
    EventName.DECOMPOSE_ITEM,
    EventName.VQ_DECOMPOSE_EQUIP,
    EventName.VQ_PET_EQUIP_CHANGE,
  ];

  test("pieces leave the bag and their materials enter it", async () => {
    const { player } = await startGame();
    const heard = record(...EVENTS);
    const { id } = inBag(403220);
    // Both ids are noted first, since the pieces are gone from the bags afterwards.
    const petPiece = DC.getBagData().depEquArr[0].id;
    EquipMgr.ins.sendDisassembleEquip([id]);
    GSMIns.sendServer(
      new EquipDisassembleMSG().copydata({ type: EquipOwner.Pet, equipIdArr: [petPiece] }),
    );
    await until(() => DC.getItemCostNum(510) > 0);
    // The pet's piece is not in the list of removed pieces, so its second event carries an empty
    // one and a third event announces the pet's change.
    expect(heard).toMatchObject([
      [EVENTS[0]],
      [EVENTS[1], [{ id }]],
      [EVENTS[0]],
      [EVENTS[1], []],
      [EVENTS[2]],
    ]);
    expect(DC.getEquipById(id)).toBeUndefined();
    expectInStep(player);
  });

  test("an answer about a piece that no bag holds is announced all the same", async () => {
    const { player } = await startGame();
    const heard = record(...EVENTS);
    // The answer is sent without a request, for an id in neither bag. The two general events still
    // come, with an empty list and without the pet's event.
    player.send(new EquipDisassembleMSG().copydata({ equipIdArr: [7] }));
    await play();
    expect(heard).toEqual([[EVENTS[0]], [EVENTS[1], []]]);
  });
});

describe("a drop while exploring by itself", () => {
  async function drop(sample: "created" | "seasoned") {
    const { player } = await startGame({ player: sample });
    const heard = record(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW, EventName.VQ_EQUIP_DROP_FLY);
    const inv = grant(
      player,
      [
        [405150, 1],
        [409170, 1],
      ],
      "drop",
    );
    player.send(inv);
    EquipMgr.ins.equips = inv.equipArr;
    EquipMgr.ins.dealEquips(); // not yet exploring
    vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
    // Each call sets a timer of its own, so the drop is handled twice, but `isWorn` lets its
    // pieces be put on only once.
    EquipMgr.ins.dealEquips();
    EquipMgr.ins.dealEquips();
    // 900 ms lie within the waiting time of 1000 ms, so nothing may be heard yet; the next 400 ms
    // pass it.
    await play(900);
    expect(heard).toEqual([]);
    await play(400);
    expectInStep(player);
    return { heard: heard.flat(), sword: DC.getEquipPosArr(0)[0].equipPos.equArr.at(0)?.cfgId };
  }

  test("its best piece is put on after a second", async () => {
    const { VQ_EQUIP_DROP_FLY: fly } = EventName;
    expect(await drop("seasoned")).toEqual({ heard: [fly, fly], sword: 409170 });
  });

  test.each([false, true])("of two drops within a second each is put on (cut: %s)", async (cut) => {
    const game = await startGame({ player: "seasoned" });
    const { network, player } = game;
    vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
    // The second drop takes the place of the first in `equips` after 500 ms, before the first
    // one's time has come. Each timer keeps its own drop, so neither is lost.
    for (const piece of [409170, 409270]) {
      const inv = grant(player, [[piece, 1]], "drop");
      player.send(inv);
      EquipMgr.ins.equips = inv.equipArr;
      EquipMgr.ins.dealEquips();
      await play(500);
    }
    // In the cut case the line is held while the second drop's time runs out, and then cut. What
    // was lost has to be asked for again once the game is back.
    network.isHeld = cut;
    await play(1000);
    if (cut) network.cut();
    network.isHeld = false;
    await until(() => isBack(game));
    await play(100);
    expect([wornAt(1)?.cfgId, wornAt(2)?.cfgId]).toEqual([409170, 409270]);
  });

  test("it takes no suit apart: that is the player's choice, and he is told", async () => {
    const { player } = await startGame({
      player: "seasoned",
      prepare(one) {
        one.data.bagData.equipArr = [];
        one.data.equipData.equipPosArr.forEach((slot, at) => {
          // Slots 1 to 8 get 401170, 401270 and so on up to 401870, a full suit. The bag was
          // emptied, so the drop is the only other equipment.
          slot.equArr = [newEquip(one, 401170 + at * 100)];
        });
      },
    });
    const inv = grant(player, [[409150, 1]], "drop");
    player.send(inv);
    EquipMgr.ins.equips = inv.equipArr;
    // The better piece is still returned, although it is not put on because the suit would lose a
    // privilege.
    expect(EquipMgr.ins.filterBetterEquip()).toHaveLength(1);
    await play(400);
    expect(wornAt(1)?.cfgId).toBe(401170);
    // Replacing by hand is allowed, but only after the question that names the suit has been
    // confirmed.
    JumpView.openNamed("VQEquipExchangeView", 1);
    await tapThrough("对比", "替换");
    await until("换上它，神光大成就拆开了，确定要替换吗？");
    tapText("确定");
    await until(() => wornAt(1)?.cfgId === 409150);
  });

  test("a beginner is asked instead", async () => {
    const { heard, sword } = await drop("created");
    // Without an equipment bag nothing is put on, and the comparison view is called for before the
    // drop flies off.
    expect(heard[0]).toBe(EventName.VQ_OPEN_EQUIP_COMPARE_VIEW);
    expect(sword).not.toBe(409170);
  });
});
