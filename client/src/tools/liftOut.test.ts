/*
 * Takes each kind of thing that can be carried, rests a finger on it, lets it drift a little and
 * releases, then waits for the window that tells about it. The table pairs the window to open with
 * a test that finds the thing there and the window that must answer. One loop runs every row on
 * the same started game, so each pass closes what it opened before the next begins. The player's
 * records are compared at the end, since a gesture that ends at home must move nothing.
 */
import { expect, test } from "vitest";
import { type DisplayNode, findNodes, stage } from "../../../engine";
import { play, until } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { opened } from "../../../testing/walking";
import { HorcruxPlateData, VQ_oneHorcruxData, VQ_oneHSData } from "../../message/vq/VQHorcruxMsg";
import { SAMPLE_LINGBAO } from "../debug/fightTrials";
import { DC } from "../manager/DataCenter";
import { E } from "../manager/E";
import { EventName } from "../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../manager/FGUI";
import { CollectionPiece } from "../module/VQCollection/CollectionPiece";
import { HQPage } from "../module/VQHQ/VQHQCtrl";
import { LingBaoSlot } from "../module/VQLingBao/LingBaoSlot";
import { VQPetIcon } from "../module/VQPet/VQPetIcon";

/** More than a thumb rolls in a tap, and less than to the next place. */
const DRIFT = 40;
/** Longer than it takes to lift a thing by resting on it. */
const REST_MS = 500;

const STONE = VQ_oneHSData.with({ id: 901, cfgId: 105, colorArr: [1, 1, 1] });
const views = UINameConst;
const things: [window: UIInfo, isThing: (node: DisplayNode) => boolean, tells: UIInfo][] = [
  [
    views.VQCollectionMainView,
    (node) => node instanceof CollectionPiece && node.parent?.name === "items",
    views.VQCollectionTipsView,
  ],
  [
    views.VQLingBaoMainView,
    (node) => node instanceof LingBaoSlot && node.cfgId > 0,
    views.VQTipsLingBaoView,
  ],
  [views.VQPetBagView, (node) => node instanceof VQPetIcon, views.VQPetDescMainView],
  [views.VQPetBagView, (node) => node.name === "pos2", views.VQTipsPetSelectView],
  [views.VQHQMainView, (node) => node.parent?.name === "pan" && "m_c1" in node, views.VQHQStoneTip],
];

test("whatever can be carried tells of itself when a thumb rests on it, drifts and lets go", async () => {
  await startOnMainScreen({
    player: "seasoned",
    lingbao: SAMPLE_LINGBAO,
    prepare({ data: { vq_horcruxData: record } }) {
      Object.assign(record, { curId: 5201, isGetReward3To1: true });
      record.horcruxDic[5201] = VQ_oneHorcruxData.with({ id: 5201, lv: 1 });
      record.hsfDic[1] = HorcruxPlateData.with({ lv: 2, storeArr: [STONE], storeX_Y: [[1, 1]] });
    },
  });
  const { selfVo: own } = DC;
  const lying = () =>
    JSON.stringify([
      own.vq_horcruxData,
      own.deputyData,
      own.collectionDeckData,
      own.lingbaobattleData,
    ]);
  // Kept as text, so that a later change inside these same objects still shows up in the
  // comparison.
  const before = lying();
  for (const [window, isThing, tells] of things) {
    if (window === views.VQHQMainView)
      E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true, HQPage.Plates]);
    else FGUIManager.ins.createOrOpenPanel2(window);
    const thing = await until(() => findNodes(isThing).at(0));
    // The place is measured only after this pause, as the press goes to fixed stage coordinates.
    await play(800);
    const { x, y } = thing.localToGlobal(thing.width / 2, thing.height / 2);
    stage.input.press(x, y);
    // 500 ms outlasts the 300 ms after which `liftOut` takes a thing from a scrolling list, so the
    // release has to put it back and still count as a tap.
    await play(REST_MS);
    stage.input.move(x, y + DRIFT);
    stage.input.release(x, y + DRIFT);
    await opened(tells);
    // The pet bag serves two rows, so it has to be closed before it is opened again.
    for (const { uiName } of [tells, window]) FGUIManager.ins.closePanel(uiName);
    await play(600);
  }
  expect(lying()).toBe(before);
});
