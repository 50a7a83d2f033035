/** What runs in the process that serves the page from its sources, for as long as its parent lives. */
import { serve } from "../serve";

const { address } = await serve();
process.send!(address);
process.on("disconnect", () => process.exit());
