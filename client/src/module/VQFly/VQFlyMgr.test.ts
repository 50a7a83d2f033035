/*
 * Checks where gains fly, how many icons they take, when callbacks run, and which pets get a
 * showcase; the tap ring is tested here too. Each test starts from a fresh bench with
 * `FlyIcon.fly` wrapped, so `bursts` holds the flights asked for while `flying()` shows the icons
 * really on the stage. Time moves only by `clock.tick`, which lets a test look at a flight before,
 * during and after its run.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import {
  clock,
  loader,
  sound,
  stage,
  text,
  UIComponent,
  UIImage,
  uiRoot,
} from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQArtifactTbl, VQFunctionOpenTbl, VQPetEquipmentTbl, VQPetTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { FlyIcon } from "../../tools/FlyIcon";
import { ItemMgr } from "../item/ItemMgr";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { FullScreenClickEffect } from "./FullScreenClickEffect";
import { GetNewFrom } from "./GetNewFrom";
import { FlyItemType, VQFlyMgr } from "./VQFlyMgr";

const START = { x: 500, y: 1000 };
const fly = () => VQFlyMgr.inst;
/**
 * Sees direct children of the stage only; icons that fly inside a view, as in `flyLinear`, have to
 * be looked up in their parent.
 */
const flying = () => stage.children.filter((node) => node instanceof UIImage);
/**
 * Flights end in the middle of a control, so one at (200, 0) is reached at 250,50.
 */
const control = (x: number, y: number) =>
  uiRoot.addChild(new UIComponent().set({ x, y, width: 100, height: 100 }));

let bursts: { url?: string; from: string; to: string }[];
beforeEach(() => {
  freshStart();
  SoundUtils.ins.isPlaySound = true;
  bursts = [];
  // Taken before the spy is set, since the mock calls it to let the icons really fly.
  const start = FlyIcon.fly;
  const spy = vi.spyOn(FlyIcon, "fly").mockImplementation((options) => {
    const { iconUrl: url, startPoint: from, endPoint: to } = options;
    // Points are written down as text at once: `VQFlyMgr` reuses its one `startPoint`, and a kept
    // reference would show the latest start for every burst.
    bursts.push({ url, from: `${from?.x},${from?.y}`, to: `${to?.x},${to?.y}` });
    start(options);
  });
  // Otherwise the next test would take this mock for the real function.
  onTestFinished(() => spy.mockRestore());
});

test("each kind of gain flies to its own target; currencies and costs do not fly", () => {
  const { Item, Equip, Pet, Artifact } = FlyItemType;
  // The four targets stand side by side, so the x of a landing tells the kind: 50 for items, 150
  // equipment, 250 pets and their pieces, 350 artifacts.
  [Item, Equip, Pet, Artifact].forEach((type, at) => fly().setTarget(type, control(at * 100, 0)));
  const [pet, petEquip, artifact] = [VQPetTbl, VQPetEquipmentTbl, VQArtifactTbl].map(
    (sheet) => sheet.getAllCfg()[0].id,
  );
  // Three entries are to be dropped: the gold, the stack with -1, and the deputy 201, which has no
  // row in the pet table. The start is not given, hence the middle of the stage, 540,1080.
  fly().letItemFly(
    new InventoryAddGS2C().copydata({
      currencyArr: [{ key: "GOLD", val: 5 }],
      itemArr: [
        { id: 201, num: 900 },
        { id: 202, num: -1 },
      ],
      equipArr: [{ id: 201, cfgId: 403150 }],
      depEquArr: [{ cfgId: petEquip }],
      deputyArr: [{ cfgId: pet }, { cfgId: 201 }],
      artifactArr: [{ id: artifact }],
    }),
  );
  const expected = [
    [201, 50],
    [403150, 150],
    [petEquip, 250],
    [pet, 250],
    [artifact, 350],
  ];
  expect(bursts).toEqual(
    expected.map(([id, x]) => ({ url: ItemMgr.getItemIcon(id), from: "540,1080", to: `${x},50` })),
  );
  // The stack of 900 is cut to 5 icons, and four single gains make 9. The sound is asked for six
  // times within the same moment, yet is heard once.
  expect([flying().length, sound.history.length]).toEqual([9, 1]);
  clock.tick(1200);
  expect(flying()).toEqual([]);
});

test("the newest target that shows is taken, and a start of 0 stays 0", () => {
  const [bar, bag] = [control(0, 0), control(200, 0)];
  fly().setTarget(FlyItemType.Item, bar);
  fly().setTarget(FlyItemType.Item, bag);
  // Each step runs after its flight: the first goes to the bag, the second to the bar because the
  // bag is disposed, and the third finds the bar hidden and never starts. So three calls leave two
  // bursts.
  for (const next of [() => bag.dispose(), () => (bar.visible = false), () => {}]) {
    fly().flyItemIcon({ itemArr: [{ id: 201, num: 1 }] }, 0);
    next();
  }
  expect(bursts.map(({ from, to }) => `${from} > ${to}`)).toEqual([
    "0,1080 > 250,50",
    "0,1080 > 50,50",
  ]);
});

test("an idle drop flies to the middle of its control, and any icon in its number and size", () => {
  fly().flyHangUp(201, START, control(200, 300));
  fly().flyAny("dynamic/sign/star.png", START, { x: 7, y: 8 }, 3, 50, 40);
  fly().flyHangUp(-1, START, control(0, 0));
  fly().flyAny("dynamic/sign/star.png", START, null);
  // The id -1 yields no icon and the last call has no end, so neither gets as far as
  // `FlyIcon.fly`.
  expect(bursts.map(({ to }) => to)).toEqual(["250,350", "7,8"]);
  // One idle drop at `lvUpSize`, then the three icons of 40 that were asked for.
  expect(flying().map(({ width }) => width)).toEqual([80, 40, 40, 40]);
  clock.tick(1200);
  expect(flying()).toEqual([]);
});

test("a tap leaves a passing ring, unless a screen has switched that off", () => {
  const rings = [true, false].map((isOn) => {
    // The setter also creates the effect, whose constructor starts listening to the stage, so it
    // has to come before the tap.
    FullScreenClickEffect.enable = isOn;
    stage.input.tap(300, 400);
    const places = flying().map(({ x, y }) => [x, y]);
    // Longer than the ring's 320 ms, so that the first round's ring is gone before the second is
    // counted.
    clock.tick(400);
    return places;
  });
  expect(rings).toEqual([[[300, 400]], []]);
});

test("the adventure's icon tells when it has arrived", () => {
  const arrived = vi.fn<() => void>();
  E.ins.on(EventName.VQ_ADVENTURE_TASK_PLAY_SCALE_ANI, null, arrived);
  fly().setTarget(FlyItemType.AdventureTask, control(0, 0));
  fly().flyAdventureTaskIcon(START);
  // Width and height differ here, unlike the square icons of other flights, and the event must not
  // fire at the start.
  expect([flying()[0].width, flying()[0].height, arrived.mock.calls.length]).toEqual([62, 68, 0]);
  clock.tick(1000);
  expect(arrived).toHaveBeenCalledOnce();
});

test.each([
  { id: 1, flies: true },
  { id: 2, flies: false }, // no picture
  { id: 3, flies: false }, // no entrance
  { id: 4, flies: false }, // no row
])("function $id flies: $flies; the sound plays anyway", ({ id, flies }) => {
  useRows(
    VQFunctionOpenTbl,
    ["邮件.png", "", "商店.png"].map((img, at) => ({ id: at + 1, img, require: [[99, 0]] })),
  );
  VQFunctionOpenMgr.ins.init();
  const entrance = Object.assign(control(0, 0), { setOpenState: () => {} });
  // Function 3 has a row and a picture but is left out here, so its flight has nowhere to end.
  VQFunctionOpenMgr.ins.registerFunctionOpenNode(entrance, [1, 2]);
  let hasArrived = false;
  expect(fly().flyFunction(id, START, () => (hasArrived = true))).toBe(flies);
  clock.tick(1000);
  // The callback runs only if something flew, whereas the sound comes before any check and so
  // counts 1 in each case.
  expect([hasArrived, sound.history.length]).toEqual([flies, 1]);
});

test("a straight flight runs in its parent's space, and ends also when the parent has gone", () => {
  const parent = control(100, 100);
  const done = vi.fn<() => void>();
  fly().flyLinear(START, { x: 700, y: 400 }, parent, "dynamic/sign/star.png", done);
  // Half of the 600 ms flight. On the stage the icon is then at (600, 700), which is (500, 600)
  // inside a parent at (100, 100).
  clock.tick(300);
  const [icon] = parent.children;
  expect([Math.round(icon.x), Math.round(icon.y)]).toEqual([500, 600]);
  parent.dispose();
  // Passes the end of the flight at 620 ms. The tween moves a bare point, not the icon, and so
  // outlives the disposed parent and still reports.
  clock.tick(320);
  expect(done).toHaveBeenCalledOnce();
});

test("a view ends its own level-up flights, and no other's", () => {
  const [mine, other] = [control(0, 0), control(0, 0)];
  const [cell, power] = [control(0, 900), control(900, 0)];
  for (const view of [mine, mine, other])
    fly().lvUpFly(cell, power, view, view === mine ? "a" : "b");
  // The first "a" finishes both flights of `mine`, and finishing disposes their icons. The second
  // finds an emptied list and "unknown" none at all; both must pass quietly.
  for (const name of ["a", "a", "unknown"]) fly().clearTween(name);
  expect([mine.numChildren, other.numChildren]).toEqual([0, 1]);
});

test("a clone stands where its original does", () => {
  const [from, to] = [control(300, 200), control(40, 70)];
  const picture = from.addChild(
    loader("dynamic/sign/star.png", { x: 5, y: 6, width: 80, height: 60 }).create(),
  );
  const label = from.addChild(text("+12", { x: 7, y: 8, fontSize: 44 }).create());
  const [pictureClone, labelClone] = [
    fly().cloneGloader(picture, to),
    fly().cloneGTextField(label, to),
  ];
  // The parents stand at different places, so only the global rectangles can be compared. The
  // picture at (305, 206) on the screen must get (265, 136) inside `to`.
  expect(pictureClone.localToGlobalRect()).toEqual(picture.localToGlobalRect());
  expect(labelClone.localToGlobalRect()).toEqual(label.localToGlobalRect());
  expect([pictureClone.url, labelClone.text]).toEqual([picture.url, "+12"]);
});

test("each fine pet gets a showcase of its own, a lesser kind only one on a device", () => {
  const queue = PopupCtrl.ins;
  // Holds the queue back, so that the showcases stay in it and can be read at the end.
  queue.setCanPop(false, "test");
  const [fine, lesser] = [true, false].map(
    (isFine) =>
      VQPetTbl.getAllCfg().find((row) => row.quality >= PetMgr.PET_QUALITY_S === isFine)!.id,
  );
  const gain = (...cfgIds: number[]) => {
    // The place in the list becomes the pet's `id`, by which the queued showcases are told apart
    // below.
    const deputyArr = cfgIds.map((cfgId, id) => ({ id, cfgId }));
    return fly().showSpecialItem(new InventoryAddGS2C().copydata({ deputyArr }), GetNewFrom.VQDrop);
  };
  // While nobody can show it, the caller keeps the gain, and the lesser kind keeps its once.
  expect(gain(fine, lesser)).toBe(false);
  E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [
    PopupType.VQGetPet,
    { getPriority: () => 0, executePopup() {} },
  ]);
  // Of the four, the second lesser one (id 2) is skipped, which leaves 0, 1 and 3. The later call
  // with a lesser pet queues nothing, as its once is used up, and neither does an empty gain.
  expect([gain(fine, lesser, lesser, fine), gain(lesser), gain()]).toEqual([true, false, false]);
  expect(queue.getQueue(PopupType.VQGetPet)?.executorArr).toMatchObject(
    [0, 1, 3].map((id) => ({ data: { from: GetNewFrom.VQDrop, newPetInfo: { id } } })),
  );
});
