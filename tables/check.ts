/** Part of `npm run check`. Rows count from 1; those of a split sheet in their joined order. */
import { findFaults } from "./faults";
import { readSheets } from "./pack";

const faults = findFaults(readSheets());
for (const fault of faults) console.log(fault);
if (faults.length > 0) process.exitCode = 1;
