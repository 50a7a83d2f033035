/** The shrine before and after the waking, and what is told and celebrated there. */
import { component, list, loader, type UI } from "../../../../engine";
import {
  button,
  dialogFrame,
  entrance,
  ground,
  heading,
  inset,
  listRow,
  nameText,
  pageSheet,
  paragraph,
  part,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  buttonRow,
} from "../VQCommon";
import { claimable } from "../VQCommon/rewardRows";
import { celebration } from "../VQCommon/showcase";
import { placeScreen } from "../VQEquip/frames";
import { figureHolder, onPicture, PACKAGE, pedestal, SHRINE_URL, skillRows } from "./parts";

/**
 * Shown at 520 by 540 on the shrine and at 260 by 270 in the story, exactly half, so the picture
 * keeps one proportion in both places.
 */
const STATUE_URL = "dynamic/prop/lionStatue.png";

/**
 * What `claimable` returns is spread into the row itself, so its members stand beside
 * `m_btn_story` and not in a group of their own. The story button has no condition here; the code
 * that fills the row must show it or hide it.
 */
const TaskRow = component(
  PACKAGE,
  "TaskRow",
  listRow(
    { height: 150, width: 950, gap: 16 },
    {
      ...claimable({
        m_title: heading("", { fontSize: 34 }),
        m_bar: progressBar("gold", { height: 36, margin: [8, 0, 0, 0] }),
      }),
      /** In the button's place once it is claimed. */
      m_btn_story: button("回顾", { kind: "plain", size: "row" }),
    },
  ),
);

/**
 * The sizes depend on each other. The statue ends at 530 + 540 = 1070, where the bar begins, so
 * moving one means moving the other. The list is 962 wide with a padding of 6 on either side,
 * which leaves the 950 that `TaskRow` asks for.
 */
export const UI_VQMythicalAnimalsUnlock = component(
  PACKAGE,
  "VQMythicalAnimalsUnlock",
  placeScreen("神兽", SHRINE_URL, {
    stage: onPicture({
      m_light: part("light", { centerX: 0, top: 340, width: 900, height: 900 }),
      statue: loader(STATUE_URL, { centerX: 0, top: 530, width: 520, height: 540 }),
      name: nameText("沉睡的石狮", { centerX: 0, top: 200 }),
      m_bar: progressBar("gold", { centerX: 0, top: 1070, width: 520 }),
    }),
    sheet: pageSheet(
      { height: 1020, gap: 16 },
      {
        m_list: list(TaskRow, { width: 962, grow: 1, gap: 14, padding: 6 }),
        foot: buttonRow({
          m_btn_back: roundButton("back", 100, { left: 0, centerY: 0 }),
          m_btn_wake: button("唤醒神兽", { size: "pair" }, { m_red: reddot() }),
        }),
      },
    ),
  }),
);
export type UI_VQMythicalAnimalsUnlock = UI<typeof UI_VQMythicalAnimalsUnlock>;

/**
 * Statue, heading, text and rewards follow one another inside the dialog frame; the texts and
 * rewards start empty and have to be filled for the task whose story is told.
 */
export const UI_VQMythicalAnimalsStory = component(
  PACKAGE,
  "VQMythicalAnimalsStory",
  dialogFrame(
    { title: "石狮的故事" },
    {
      statue: loader(STATUE_URL, { width: 260, height: 270 }),
      m_heading: heading("", { maxWidth: 800 }),
      story: inset({ padding: [28, 36] }, { m_story: paragraph() }),
      m_rewards: rewardList(),
      m_btn_ok: button("知道了", { size: "pair" }),
    },
  ),
);
export type UI_VQMythicalAnimalsStory = UI<typeof UI_VQMythicalAnimalsStory>;

/**
 * The side of the four outer entrances; the one for `m_btn_upgrade` is 220 and stands between
 * them.
 */
const WAY_SIDE = 156;

/**
 * The pedestal's members are spread into the stage, so `m_t0` finds its target `m_flash` among its
 * own siblings; wrapping them in another group would part the stage from these names. The figure
 * takes 220 * 2.4 = 528 from 482 down, ends at 1010 and leaves 20 above the strip with the power.
 * `m_btn_back` stays outside `onPicture`, so it keeps to the corner of the screen and not to that
 * of the 1080 by 2160 field.
 */
export const UI_VQMythicalAnimalsScene = component(
  PACKAGE,
  "VQMythicalAnimalsScene",
  placeScreen("神兽", SHRINE_URL, {
    stage: onPicture({
      ...pedestal(),
      m_btn_awake: entrance("觉醒", "awaken", WAY_SIDE, { centerX: -400, top: 1440 }),
      m_btn_blood: entrance("血脉天赋", "talents", WAY_SIDE, { centerX: -230, top: 1640 }),
      m_btn_upgrade: entrance("升阶", "evolve", 220, { centerX: 0, top: 1680 }),
      m_btn_skin: entrance("幻化", "skin", WAY_SIDE, { centerX: 230, top: 1640 }),
      m_btn_home: entrance("家园", "kennel", WAY_SIDE, { centerX: 400, top: 1440 }),
    }),
    m_btn_back: roundButton("back", 100, { left: 30, bottom: 30 }),
  }),
);
export type UI_VQMythicalAnimalsScene = UI<typeof UI_VQMythicalAnimalsScene>;

/**
 * Both celebrations are built from this one tree and differ in the title alone, so a member
 * changed here changes in both. The figure's room is 220 * 2 = 440 square, and the skills don't
 * scroll but lie at full length on the paper.
 */
const unveiled = (title: string) =>
  celebration(
    title,
    { m_spine: figureHolder(2, { centerX: 0, centerY: -36 }) },
    {
      m_name: nameText(),
      paper: ground(
        "storyBox",
        { fillX: true, padding: [32, 48] },
        { m_gains: paragraph("", { align: "center" }), m_list_skill: skillRows({ scroll: false }) },
      ),
      m_btn_go: button("前往幻化", { size: "pair" }),
    },
  );

export const UI_VQMythicalAnimalsUpgradePreview1 = component(
  PACKAGE,
  "VQMythicalAnimalsUpgradePreview1",
  unveiled("升阶成功"),
);
export type UI_VQMythicalAnimalsUpgradePreview1 = UI<typeof UI_VQMythicalAnimalsUpgradePreview1>;

export const UI_VQMythicalAnimalsSkinUpgradePreview = component(
  PACKAGE,
  "VQMythicalAnimalsSkinUpgradePreview",
  unveiled("幻化升级"),
);
export type UI_VQMythicalAnimalsSkinUpgradePreview = UI<
  typeof UI_VQMythicalAnimalsSkinUpgradePreview
>;
