/** The idle reward and its quick claim. */
import { component, controller, list, row, stack, type UI } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  caption,
  chip,
  entrance,
  icon,
  inset,
  note,
  paragraph,
  part,
  priceButton,
  progressBar,
  reddot,
  rewardList,
  sectionTitle,
  windowFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { monthCards, shadow, stage, standing } from "./VQMain/idleWindows";

const PACKAGE = "VQIdleReward";

/**
 * Three of these fill a line of the reward window: 3 × 296 plus two gaps of 18 make 924. Inside,
 * 296 less 28 of padding, the icon's 60 and a gap of 6 leaves 202, hence the limit of 200 for the
 * number.
 */
export const Efficiency = component(
  PACKAGE,
  "Efficiency",
  row(
    { width: 296, height: 84, gap: 6, padding: [0, 14], justify: "center" },
    {
      bg: part("inset", { inset: 0 }),
      m_icon: icon("", 60),
      m_have: body("", { fontSize: 32, maxWidth: 200 }),
    },
  ),
);
export type Efficiency = UI<typeof Efficiency>;

/**
 * The bar has no title of its own because m_time lies over it in the same stack. The pile keeps a
 * height of 196 whether it holds rewards or not, so the sections below don't jump; m_itemList and
 * m_empty share that place, and the code has to show one and hide the other. Dog and shadow both
 * stand at -130.
 */
export const UI_VQIdleRewardView = component(
  PACKAGE,
  "VQIdleRewardView",
  windowFrame(
    { title: "挂机收益", height: 1560, justify: "between" },
    {
      road: stage("", {
        shadow: shadow(-130),
        m_dog: standing(-130),
        m_place: chip("", "dark", { left: 22, top: 22 }),
        m_btn_stamina: entrance("领体力", "stamina", 104, { right: 34, top: 24 }),
        m_btn_road: entrance("宝箱", "chest", 104, { right: 34, top: 214 }),
      }),
      time: stack(
        { fillX: true, height: 48 },
        {
          m_pro: progressBar("gold", { fillX: true, height: 44, titleType: "none" }),
          m_time: caption("已挂机 {time}"),
        },
      ),
      m_maxTime: note("最多攒{span}，走得越远，小黄叼回来的越多"),
      m_speedItemList: list(Efficiency, {
        layout: "flow",
        columns: 3,
        gap: 18,
        justify: "center",
        fillX: true,
      }),
      gains: sectionTitle("已经攒下"),
      pile: inset(
        { height: 196, justify: "center" },
        {
          m_itemList: rewardList({ side: 144, maxWidth: 860 }),
          m_empty: note("小黄刚出门，等他一会儿"),
        },
      ),
      cards: monthCards(),
      m_remainCount: note("今日快速挂机 {count}"),
      foot: buttonRow({
        m_fastBtn: button("快速挂机", { kind: "secondary", size: "pair" }, { m_red: reddot() }),
        m_receiveBtn: button("领取", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQIdleRewardView = UI<typeof UI_VQIdleRewardView>;

/**
 * The controller m_c1 belongs to the claim button, not to the window, so it is set through
 * m_receiveBtn. The currencies stand at the top because a claim here may cost items. {hour} and
 * {count} are filled by name, and the dog again shares its offset with its shadow.
 */
export const UI_VQFastIdleView = component(
  PACKAGE,
  "VQFastIdleView",
  windowFrame(
    { title: "快速挂机", height: 1180, justify: "between" },
    {
      road: stage("", { shadow: shadow(-130), m_dog: standing(-130) }),
      m_desc: paragraph("催一催小黄，立刻带回{hour}小时的挂机收益", { align: "center" }),
      pile: inset({}, { m_itemList: rewardList({ side: 144 }) }),
      m_remainCount: note("今日剩余次数 {count}"),
      foot: buttonRow({
        m_btn_adv: button("看广告", { kind: "secondary", size: "pair", sign: "video" }),
        /** `m_c1`: 0 for items, 4 free, 1 none left. */
        m_receiveBtn: priceButton("领取", { size: "pair" }, { m_c1: controller(5) }),
      }),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQFastIdleView = UI<typeof UI_VQFastIdleView>;
