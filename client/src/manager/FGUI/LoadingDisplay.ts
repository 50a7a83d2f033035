import { column, component, image, stack, transition } from "../../../../engine";
import { dim } from "../../../res/ui/VQCommon/frames";
import { caption } from "../../../res/ui/VQCommon/texts";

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
      m_t0: transition(
        [
          { target: "pickaxe", duration: 0.5, to: { rotation: 30 }, ease: "quadOut" },
          { target: "pickaxe", at: 0.5, duration: 0.2, to: { rotation: 0 }, ease: "quadIn" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);
