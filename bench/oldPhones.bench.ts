/**
 * A player's first minutes, and a dozen windows, in the oldest browser that plays the game: Chromium of
 * early 2020, with pictures in out/oldPhones. AGE=83 takes another; VIEWS=VQBagMainView,VQShopView other
 * windows.
 */
import { playFirstMinutes } from "./firstMinutes";
import { OldChromium } from "./OldChromium";

const SCENES = "look/scene";
const { AGE = "80", VIEWS } = process.env;
const WINDOWS =
  "VQBagMainView VQEquipMainView VQPetBagView VQMapViewNew VQBigWorldMapMainView VQChatView VQMailView " +
  "VQRechargeView VQRedeemShopView VQGuildNewMainView VQDogHouseView VQFashionView VQElementConnectView";

const chromium = await OldChromium.open(AGE, 540, 1080);
await playFirstMinutes(chromium, `out/oldPhones/${AGE}`, [`${SCENES}.ts`], async (picture) => {
  for (const name of VIEWS?.split(",") ?? WINDOWS.split(" ")) {
    await chromium.run(`await (await import("/${SCENES}.js")).viewScene("${name}")()`);
    await picture(name);
  }
});
