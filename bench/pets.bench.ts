/** A bag of 500 pets opens, sorted by power, in at most three times the time of one with 20. */
import { openBrowser } from "../tools/look/browser";
import { KEPT_PAGE } from "../tools/look/scenes";
import { serveBuilt } from "../tools/serveBuilt";
import { median, report } from "./report";

const RUN = "look/frame/petBagOpenings";
const ROUNDS = 15;
const MOST_RATIO = 3;

const site = await serveBuilt([KEPT_PAGE, `${RUN}.ts`]);
const browser = await openBrowser();
try {
  const page = await browser.newPage({ viewport: { width: 360, height: 720 } });
  page.on("pageerror", (error) => console.error(error));
  await page.goto(site.address + KEPT_PAGE);
  // Evaluated as an expression in the page. Repeated imports of one address give the same module,
  // so what begin sets up there is still present for the timings.
  const call = <T>(what: string) =>
    page.evaluate<T>(`import("/${RUN}.js").then((file) => file.${what})`);
  // With 15 rounds this is the eighth in order, so a few slow ones do not shift it.
  const time = async (pets: number) =>
    median(await call<number[]>(`timeOpenings(${pets}, ${ROUNDS})`));

  await call("begin()");
  // Its result is dropped: a warm-up before the counted runs.
  await time(100);
  // Awaited one after the other, so the two never run at once.
  const [few, many] = [await time(20), await time(500)];
  report("a bag of 20 pets opens in", few, "ms");
  report("a bag of 500 pets opens in", many, "ms");
  // For example, 12 ms and 30 ms give 2.5, within the limit of 3.
  report("500 pets against 20", many / few, "times", MOST_RATIO);
} finally {
  await browser.close();
  await site.close();
}
