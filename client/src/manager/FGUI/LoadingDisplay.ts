import { colours } from "../../../../art/parts";
import { column, component, image, shape, stack, transition } from "../../../../engine";
import { dim } from "../../../res/ui/VQCommon/frames";
import { caption } from "../../../res/ui/VQCommon/texts";

const SMALL = 100;

/** It goes on digging. */
const digging = (target: string) =>
  transition(
    [
      { target, duration: 0.5, to: { rotation: 30 }, ease: "quadOut" },
      { target, at: 0.5, duration: 0.2, to: { rotation: 0 }, ease: "quadIn" },
    ],
    { autoPlay: true, repeat: -1 },
  );

/** Over the whole stage while a view is slow to come: a pickaxe digs, and no tap gets through. */
export const LoadingDisplay = component(
  "VQCommon",
  "LoadingDisplay",
  stack(
    { inset: 0, opaque: true },
    {
      dim: dim(0.4),
      middle: column(
        { gap: 24 },
        {
          pickaxe: image("dynamic/sign/pickaxe.png", { width: 160, height: 160, pivot: 0.5 }),
          words: caption("加载中……", { fontSize: 40 }),
        },
      ),
      m_t0: digging("pickaxe"),
    },
  ),
);

/** On what the player has tapped, while the server is slow to answer: the same pickaxe, small. */
export const SmallLoadingSign = component(
  "VQCommon",
  "SmallLoadingSign",
  stack(
    { width: SMALL, height: SMALL, pivot: 0.5, pivotAsAnchor: true, touchable: false },
    {
      disc: shape(colours.night, {
        inset: 0,
        radius: SMALL / 2,
        lineColor: colours.ink,
        lineWidth: 6,
      }),
      middle: column(
        { inset: 0, align: "center", justify: "center" },
        { pickaxe: image("dynamic/sign/pickaxe.png", { width: 68, height: 68, pivot: 0.5 }) },
      ),
      m_t0: digging("pickaxe"),
    },
  ),
);
