/*
 * Plays composing, exchanging and hatching through taps in a started game, and checks what the
 * client shows and holds. A composing case usually opens a page, puts materials in, taps m_left
 * and waits for PetConflateShow or for msgLock to fall. The player object holds the server's side:
 * tests change its data, silence its answers or send from it to bring about refusals and losses.
 * Many cases end with expectSamePets(player), so that a page that looks right over diverging data
 * does not pass.
 */
import { describe, expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DeputyExchangeMSG, DeputyLevelUpC2GS } from "../../../message/game/UserDeputyData";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UI_VQPetDescMainView } from "../../../res/ui/VQPetDesc";
import { PetMgr } from "../VQPet/PetMgr";
import { PetDescTab } from "../VQPetDesc/PetDescTab";

const [PUP, RABBIT, SCORPION] = [10101, 19901, 20203];

describe("composing", () => {
  test("from the bag: only the placed pets are eaten, once, and the new pet is the next main one", async () => {
    const { player } = await startGame();
    await tapThrough("灵兽", "合成");
    const view = await opened(UINameConst.VQPetConflateView);
    const { m_list_use, m_left, m_list_common } = view.ui;
    tap(m_list_use.cells.find(({ pet }) => pet?.cfgId === PUP)!);
    await play(400);
    const main = view.selectPet!;
    expect(view.checkCost(petOf(20301))).toBe(-1);

    await tapThrough("通用材料");
    const rabbits = m_list_common.cells.find(({ pet }) => pet?.cfgId === RABBIT)!;
    // One cell stands for the whole stack of rabbits, and its label gives the count. Both taps
    // therefore go to the same cell: 4 at first, two put in, and 2 left in the bag at the end.
    expect([m_list_common.numItems, rabbits.levelText]).toEqual([3, "4"]);
    tap(rabbits);
    expect(textsOnScreen()).toContain("精品百兽系灵兽\u00a0(1/2)");
    tap(rabbits);
    tap(m_left);
    // The second tap falls while the first request is still under way, and must not compose again.
    tap(m_left);
    await opened(UINameConst.PetConflateShow);

    // The main pet keeps its id while its cfgId goes from 10101 to 10102, so the view can go on
    // with the same record.
    expect([view.selectPet?.id, view.selectPet?.cfgId, view.msgLock]).toEqual([
      main.id,
      10102,
      false,
    ]);
    expect([PUP, RABBIT].map((cfgId) => DC.getDeputyArrByCfgId(cfgId).length)).toEqual([2, 2]);
    expectSamePets(player);
  });

  test("a starred pet is eaten only by whoever says so once more", async () => {
    const [MAIN, STARRED] = [10106, 10151];
    await startGame({ pets: [MAIN, STARRED] });
    const page = await openPage(MAIN, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    page.putCostPet(0, petOf(STARRED));
    tap(page.ui.m_left);
    await tapThrough("取消");
    // Cancelling has to release msgLock as well as spare the pet; otherwise the next tap on m_left
    // would do nothing.
    expect([page.msgLock, DC.getDeputyArrByCfgId(STARRED).length]).toEqual([false, 1]);
    tap(page.ui.m_left);
    await tapThrough("确定");
    await opened(UINameConst.PetConflateShow);
    expect(DC.getDeputyArrByCfgId(STARRED)).toEqual([]);
  });

  test("one key composes what it can, and then says that nothing is left", async () => {
    const { player } = await startGame();
    await tapThrough("灵兽", "合成", "一键合成");
    // Whoever leaves during the effect sees the new pets all the same.
    FGUIManager.ins.closePanel(UINameConst.VQPetConflateView.uiName);
    (await opened(UINameConst.PetConflateShow)).close();
    tapText("合成");
    expectSamePets(player);
    // The list is taken before the tap, since it fills while the game runs.
    const told = notices();
    await tapThrough("一键合成");
    await until(() => told.length > 0);
    expect(told).toEqual(["珍品质以下没有可进化的灵兽"]);
  });

  test("no dot calls for the one key while it would spare all that could be eaten", async () => {
    await startGame({
      pets: [PUP, 10201, 10301],
      prepare({ data }) {
        const bag = data.bagData.deputyBagData;
        // The last three entries are the pets named above, so nothing else in the bag can serve as
        // material.
        bag.deputyArr = bag.deputyArr.slice(-3);
      },
    });
    await tapThrough("灵兽", "合成");
    const view = await opened(UINameConst.VQPetConflateView);
    // The two checks differ on purpose here: PUP can be composed by hand, yet the plan for the one
    // key comes out empty, and the dot must follow the plan.
    expect(PetMgr.checkCanCompose2(petOf(PUP))[0]).toBe(true);
    expect([view.checkQuickCompose(), view.ui.m_right.m_red.count]).toEqual([false, 0]);
  });

  test("a level whose answer comes as the page stands open counts in what the pet will be", async () => {
    await startGame();
    const page = await openPage(SCORPION, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    const before = textsOnScreen(page.ui.m_prop);
    const { id, lv } = petOf(SCORPION);
    // The request goes out past the page, so the page can learn of the new level only from the
    // change in the data.
    sendOnce(DeputyLevelUpC2GS.with({ depId: id, curLv: lv, count: 1 }));
    await until(() => petOf(SCORPION).lv > lv);
    // The wait above ends as soon as the record has changed; this gives the page time to redraw.
    await play();
    expect(textsOnScreen(page.ui.m_prop)).not.toEqual(before);
  });

  test("a refusal leaves the pets and frees the page", async () => {
    const { player } = await startGame({ pets: [20102, 20102] });
    const page = await openPage(SCORPION, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    await tapThrough("快速放入");
    // Only the player's record changes, after the materials are in place. The client still offers
    // two pets of 20102 while the server has one, so the request is refused, and the client must
    // still count 2 afterwards.
    player.data.bagData.deputyBagData.deputyArr.find(({ cfgId }) => cfgId === 20102)!.cfgId = 20101;
    tap(page.ui.m_left);
    await until(() => !page.msgLock);
    expect([petOf(SCORPION).cfgId, DC.getDeputyArrByCfgId(20102).length]).toEqual([SCORPION, 2]);
  });

  // The last column counts the main pet and its two materials. A lost request changes nothing, so
  // 3 remain; with a lost answer the server has already composed, so 20102 remains alone.
  test.each([
    ["request", 20101, 3],
    ["answer", 20102, 1],
  ])("a line that takes the %s with it leaves the page true and free", async (lost, kind, left) => {
    const { player, network } = await startGame({ pets: [20101] });
    const page = await openPage(20101, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    const pets = () => Object.keys(DC.deputyDic).length;
    // Pets outside the composition are subtracted, which keeps the expected counts free of what
    // the game starts with.
    const others = pets() - 3;
    await tapThrough("快速放入");
    // The request still reaches the player and is carried out; only what it sends back is dropped.
    if (lost === "request") network.silence();
    else vi.spyOn(player, "send").mockImplementation(() => {});
    tap(page.ui.m_left);
    await play(1500);
    // Sending has to work again before the line is cut, or the state sent after the reconnection
    // would be dropped too.
    vi.restoreAllMocks();
    network.cut();
    await play(20_000); // a silent line is noticed late
    expect([page.selectPet?.cfgId, pets() - others]).toEqual([kind, left]);
    expect([page.msgLock, page.ui.m_state.selectedPage]).toEqual([false, "filling"]);
    expectSamePets(player);
  });

  test("the arrows step among the lineup and round it, and a pet of the bag has none", async () => {
    await startGame({ pets: [10108] });
    await openPage(SCORPION, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    const view = await opened(UINameConst.VQPetDescMainView);
    const first = view._petId;
    const lineup = PetMgr.getLineupPets().map(({ id }) => id);
    const seen: number[] = [];
    // With n pets in the lineup, n steps must visit each one and end on the first. The sets ignore
    // the order, and the last entry shows that the arrows go round.
    while (seen.length < lineup.length) {
      tap(view.ui.m_btn_right);
      await play(400);
      seen.push(view._petId);
    }
    expect([new Set(seen), seen.at(-1)]).toEqual([new Set(lineup), first]);
    // The whole bag is passed as the list to step through, and the arrow must stay hidden even so.
    PetMgr.openPetDescView(petOf(10108).id, PetDescTab.Conflate, PetMgr.getAllPets());
    await play(400);
    expect(view.ui.m_btn_right.visible).toBe(false);
  });

  test.each([
    ["steps on to the next pet", ({ m_btn_right }: UI_VQPetDescMainView) => tap(m_btn_right)],
    ["closes the window", () => FGUIManager.ins.closePanel(UINameConst.VQPetDescMainView.uiName)],
  ])("whoever %s while the materials fly in has composed all the same", async (_, leave) => {
    const { player } = await startGame({ pets: [20102, 20102] });
    const page = await openPage(SCORPION, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    // The id is kept because the cfgId changes from 20203 to 20204, after which a search for
    // SCORPION would miss this pet.
    const { id } = petOf(SCORPION);
    const { ui } = await opened(UINameConst.VQPetDescMainView);
    await tapThrough("快速放入");
    tap(page.ui.m_left);
    // No time is played between the tap and this call, so the page is left before the effect can
    // finish.
    leave(ui);
    await opened(UINameConst.PetConflateShow);
    expect([DC.getDeputyById(id)?.cfgId, DC.getDeputyArrByCfgId(20102).length]).toEqual([20204, 0]);
    expectSamePets(player);
  });

  test("at the end of the chain the page keeps its main pet, and asks for no more", async () => {
    const [alone, double] = [10204, 10304];
    await startGame({ pets: [10108, alone, double, double, double, double] });
    const page = await openPage(10108, PetDescTab.Conflate, UINameConst.VQPetDescConflateView);
    await tapThrough("快速放入");
    tap(page.ui.m_left);
    await opened(UINameConst.PetConflateShow);
    expect([page.selectPet?.cfgId, page.checkCanCompose()]).toEqual([10108, false]);
    // One 10204 was given at the start and is still here, so the quick fill did not use it.
    expect(DC.getDeputyArrByCfgId(alone)).toHaveLength(1);
    expect(textsOnScreen()).toContain("已经是最高品质了");
  });
});

test("two chosen pets become an egg", async () => {
  const { player } = await startGame({ pets: [10104, 20304, 10151] });
  const told = notices();
  await tapThrough("灵兽", "置换");
  const view = await opened(UINameConst.VQPetExchangeView);
  // Ticks are toggles and outlast the dialog: picking an index again takes that pet out, and once
  // more puts it back.
  const pick = async (...cells: number[]) => {
    tap(view.ui.m_list.cells[0]);
    const { ui } = await opened(UINameConst.VQPetExchangeSelectView);
    expect(ui.m_list.numItems).toBe(2); // neither the lineup nor a starred pet
    for (const index of cells) tap(ui.m_list.cells[index]);
    await tapThrough("确定");
  };
  await pick(0, 1);
  // Each round leaves a single pet, first the one at index 0 and then the one at index 1, so both
  // slots are tried empty.
  for (const unticked of [1, 0]) {
    await pick(unticked); // leaves the other alone, which must not stand in both slots
    tap(view.ui.m_btn_exchange);
    // Taking the notices out empties the list, so the second round cannot pass on the first
    // round's message.
    expect(told.splice(0)).toEqual(["请选择足够灵兽"]);
    await pick(unticked);
  }
  // The event makes the view take in changed pets between choosing and exchanging, and the two
  // chosen ones must survive it.
  E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE); // a pet that was ordered arrives
  tap(view.ui.m_btn_exchange);
  await until("点击空白处关闭");
  expect(DC.getItemCostNum(11003)).toBe(1);
  expectSamePets(player);
});

test("a pet whose loss is told late leaves the list to choose from", async () => {
  const { player } = await startGame({ pets: [10104, 20304] });
  await tapThrough("灵兽", "置换");
  tap((await opened(UINameConst.VQPetExchangeView)).ui.m_list.cells[0]);
  const { ui } = await opened(UINameConst.VQPetExchangeSelectView);
  player.send(DeputyExchangeMSG.with({ depIdArr: [petOf(20304).id] }));
  // The dialog is already open when the message comes, so its list must shrink from two to one by
  // itself.
  await until(() => ui.m_list.numItems === 1);
});

test("an egg of one's choice hatches the pet on the stage", async () => {
  const { player } = await startGame({ stock: { 11003: 1 } });
  await tapThrough("灵兽", "灵蛋");
  tap((await opened(UINameConst.VQPetClipView)).ui.m_list.cells[0]);
  const view = await opened(UINameConst.VQPetSelectView);
  tap(view.ui.m_list.cells[1]);
  tapText("就选它");
  await until(() => view.destroyed);
  // The stock of one egg is used up, and the pet starts at level 1.
  expect([petOf(10204).lv, DC.getItemCostNum(11003)]).toEqual([1, 0]);
  const reward = await opened(UINameConst.VQGetRewardView);
  await play(1500);
  // The new pet is presented only after the reward window has been closed.
  reward.onClosePanel();
  await opened(UINameConst.VQGetNewPetView);
  expectSamePets(player);
});
