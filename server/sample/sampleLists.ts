import { plain, type PlannedList, type PlannedTask } from '../clones/plantList';
import type { Frequency } from './repeat';

export type Person = 'Anna' | 'Bert';

export interface SampleTask extends PlannedTask {
  who?: Person[];
  isStarred?: boolean;
  /** The hour at which its list's owner is reminded, on the day it is due or else tomorrow. */
  remindAt?: number;
  repeats?: Frequency;
  files?: SampleFile[];
  /** A mention is written with the person's first name. */
  comments?: [Person, string][];
}

export type SampleFile = 'view.webp' | 'coast.webp' | 'passport-form.pdf' | 'recipe.txt' | 'budget.csv';

export interface SampleList extends PlannedList<SampleTask> {
  owner: Person;
  /** Without one it lies in its owner's default folder. */
  folder?: 'Home' | 'Work';
  isShared?: boolean;
}

const [blue, green, orange, purple, pink, teal] = ['#1f8bd6', '#2e9e5b', '#d9822b', '#8a5cd6', '#d6457d', '#159c9c'];

export const inboxes: Record<Person, SampleTask[]> = {
  Anna: [
    { title: 'Call Grandma about Sunday', due: 0, at: 18, remindAt: 17.75, isStarred: true },
    { title: 'Return the library books', due: 1, notes: 'The atlas is under the sofa.' },
    { title: 'Dentist', due: 4, at: 9.5, remindAt: 8 },
    { title: 'Practise Portuguese for ten minutes', due: 0, repeats: 'DAILY' },
    ...plain('Find out what that bird on the balcony is; Send Clara the photos from the lake'),
    ...plain('Pick up the parcel; Cancel the trial subscription; Book a haircut', true),
  ],
  Bert: [
    { title: 'New strings for the guitar', due: 2 },
    {
      title: 'Think of a present for Anna',
      due: 12,
      isStarred: true,
      notes: 'She stopped twice at the window with the green teapot.',
    },
    ...plain('Back up the old laptop; Answer Tom’s letter'),
    ...plain('Renew the bus pass; Take the bottles back', true),
  ],
};

export const sampleLists: SampleList[] = [
  {
    name: 'Groceries',
    icon: ['shopping-cart', green],
    owner: 'Anna',
    isShared: true,
    tasks: [
      {
        title: 'Coffee beans',
        isStarred: true,
        comments: [['Bert', 'We are down to the last spoonful. This is not a drill.']],
      },
      { title: 'Vegetable box from the market', due: 2, repeats: 'WEEKLY', who: ['Bert'] },
      ...plain(`Lemons; Sourdough bread; Oat milk; Parmesan; Basil, a whole pot; Ripe tomatoes; Dark chocolate; Cat food;
        Olive oil; Eggs; Red lentils; Birthday candles`),
      ...plain(
        `Butter; Apples; Rice; Onions; Garlic; Yoghurt; Honey; Washing-up liquid; Flour; Carrots; Mozzarella; Tea;
        Walnuts; Spinach; Chickpeas; Pears; Mustard; Baking paper; Ginger; Potatoes`,
        true,
      ),
    ],
  },
  {
    name: 'Trip to Lisbon',
    icon: ['plane', blue],
    owner: 'Anna',
    isShared: true,
    tasks: [
      {
        title: 'Book the flights',
        due: -1,
        who: ['Anna'],
        isStarred: true,
        notes: 'The early one gives us a whole extra afternoon.',
      },
      {
        title: 'Renew passports before they run out',
        due: 0,
        who: ['Bert'],
        steps: ['+New photos', '+Print the form', 'Make an appointment at the town hall'],
        notes: 'Bring the old ones. They take three weeks, so this cannot wait.',
        files: ['passport-form.pdf'],
        comments: [
          ['Anna', 'Who has time to go this week?'],
          ['Bert', 'I can go on Thursday.'],
        ],
      },
      {
        title: 'Ask Clara for the name of the restaurant by the river',
        comments: [
          ['Anna', 'The one with the yellow chairs.'],
          ['Bert', 'And the grumpy parrot?'],
          ['Anna', 'That’s the one.'],
          ['Bert', '@Anna she says we need the ferry, and a table before sunset.'],
        ],
      },
      {
        title: 'Compare apartments in Alfama and Graça',
        due: 3,
        who: ['Anna', 'Bert'],
        steps: ['+Balcony', '+Near the tram', '+Quiet at night', 'Fewer than a hundred steps', 'A bakery downstairs'],
        files: ['view.webp', 'budget.csv'],
      },
      { title: 'Put a little aside for the trip', due: 5, repeats: 'WEEKLY', who: ['Bert'] },
      { title: 'Travel insurance' },
      { title: 'Download offline maps', remindAt: 19 },
      { title: 'Pack the small camera', isStarred: true },
      { title: 'Plan a day by the sea', due: 9, files: ['coast.webp'] },
      ...plain('Learn to order two custard tarts; Break in the new walking shoes; Tickets for an evening of fado'),
      { title: 'Find somebody for the cat', due: -6, who: ['Anna'], isDone: true },
      ...plain('Take the days off; Agree on a budget; Borrow the guidebook', true),
    ],
  },
  {
    name: 'Books to read',
    icon: ['book', orange],
    owner: 'Anna',
    tasks: [
      { title: 'The Book of Disquiet', isStarred: true, notes: 'Before Lisbon, or better: in Lisbon.' },
      { title: 'Middlemarch', due: 16, notes: 'For the book club. Forty pages a day will do it.' },
      ...plain(`The Summer Book; A Room with a View; The Left Hand of Darkness; Invisible Cities; Persuasion; Things Fall Apart;
        The Remains of the Day; One Hundred Years of Solitude; The Living Mountain; My Brilliant Friend; Kitchen; Stoner;
        The Master and Margarita; Three Men in a Boat; A Month in the Country; The Rings of Saturn; Orlando; Beloved;
        The Wind in the Willows`),
      ...plain(
        `Jane Eyre; The Little Prince; Frankenstein; Mrs Dalloway; The Old Man and the Sea; Momo; Emma; Siddhartha;
        The Enchanted April; Treasure Island; Rebecca; Small Things Like These`,
        true,
      ),
    ],
  },
  {
    name: 'Recipes to try',
    icon: ['cutlery', pink],
    owner: 'Anna',
    isShared: true,
    tasks: [
      { title: 'Grandma’s lemon cake', due: 6, files: ['recipe.txt'], comments: [['Bert', 'I volunteer as taster.']] },
      ...plain(`Shakshuka; Mushroom risotto; Focaccia with rosemary; Caldo verde; Dumplings from scratch; Plum crumble;
        Miso aubergines; Cardamom buns; Pumpkin gnocchi; A proper dal; Elderflower cordial; Tarte Tatin; Summer rolls`),
      ...plain(
        'Banana bread; Onion soup; Pad thai; Ratatouille; Blueberry pancakes; Falafel; Quince jelly; Minestrone',
        true,
      ),
    ],
  },
  {
    name: 'Garden',
    icon: ['leaf', green],
    owner: 'Anna',
    folder: 'Home',
    tasks: [
      { title: 'Water the herbs', due: 1, repeats: 'WEEKLY', who: ['Anna'] },
      {
        title: 'Build a raised bed',
        due: 13,
        who: ['Bert'],
        steps: ['+Measure the sunny corner', 'Buy larch boards', 'Order soil', 'Borrow the drill'],
      },
      { title: 'Prune the apple tree', due: 30, repeats: 'YEARLY' },
      ...plain(`Order tomato seeds; Move the fern out of the sun; Hang the nesting box; Oil the bench; Turn the compost;
        Leave a gap in the fence for the hedgehog; Divide the irises; Sharpen the shears`),
      ...plain(
        `Plant the tulip bulbs; Rake the leaves; Clean the rain barrel; Fill the bird feeder; Pick the last quinces;
        Repot the lemon tree; Mend the gate; Sow the clover`,
        true,
      ),
    ],
  },
  {
    name: 'Repairs',
    icon: ['wrench', teal],
    owner: 'Anna',
    folder: 'Home',
    tasks: [
      {
        title: 'Fix the dripping tap',
        due: -3,
        who: ['Bert'],
        comments: [
          ['Anna', '@Bert I have started to hear it in my dreams.'],
          ['Bert', 'The washer is ordered!'],
        ],
      },
      { title: 'Chimney sweep', due: 2, at: 8, remindAt: 7 },
      { title: 'Test the smoke alarms', due: 10, repeats: 'MONTHLY' },
      {
        title: 'Paint the hallway',
        steps: ['+Choose between the eleven whites', 'Tape the edges', 'First coat', 'Second coat'],
      },
      ...plain(`Silence the squeaky stair; Bleed the radiators; New brake pads for the blue bicycle; Hang the mirror at last;
        Glue the leg of the kitchen chair; Descale the kettle`),
      ...plain(
        'Change the bulb in the cellar; Clear the gutter; Patch the tyre; Oil the front door; Put up the spice rack; Seal the bath',
        true,
      ),
    ],
  },
  {
    name: 'Household',
    icon: ['home', purple],
    owner: 'Anna',
    folder: 'Home',
    tasks: [
      { title: 'Put the bins out', due: 0, at: 20, repeats: 'WEEKLY', who: ['Bert'] },
      { title: 'Change the sheets', due: 3, repeats: 'WEEKLY', who: ['Anna'] },
      { title: 'Pay the rent', due: 6, repeats: 'MONTHLY', remindAt: 9 },
      {
        title: 'Take Miso to the vet',
        due: 8,
        at: 15.5,
        who: ['Anna'],
        notes: 'Get the basket out a day early, and act natural.',
      },
      {
        title: 'Tax return',
        due: 40,
        steps: ['+Find the shoebox', 'Sort the receipts', 'Fill in the forms', 'Celebrate'],
      },
      ...plain(
        'Defrost the freezer; Clear out the drawer of mystery cables; Take old coats to the charity shop; Clean the windows; Compare electricity prices',
      ),
      ...plain(
        'Read the meters; Wash the curtains; Have a spare key cut; Sort the bookshelf; Clean the oven; Air the guest bed',
        true,
      ),
    ],
  },
  {
    name: 'Bakery website',
    icon: ['laptop', blue],
    owner: 'Anna',
    folder: 'Work',
    tasks: [
      {
        title: 'Show Marta the first drafts',
        due: 1,
        at: 11,
        isStarred: true,
        who: ['Anna'],
        remindAt: 10,
        notes: 'She likes the warm one. Bring it on paper too.',
      },
      {
        title: 'Photograph the morning bake',
        due: 4,
        at: 5.5,
        steps: ['+Charge the batteries', 'Loaves', 'Hands at work', 'The queue outside'],
      },
      { title: 'Write the page about the starter', due: 7, notes: 'It is called Herbert and is older than the shop.' },
      { title: 'Go live', due: 21, who: ['Anna'] },
      ...plain(`Order form for cakes; Opening hours for the holidays; List the allergens; Try it on an old phone; Draw a little map;
        Describe every picture; Move the domain; Send the invoice`),
      ...plain(
        'First meeting; Send the offer; Collect the old menus; Choose the typeface; Sketch the home page; Taste everything, for research',
        true,
      ),
    ],
  },
  {
    name: 'Studio',
    icon: ['paint-brush', orange],
    owner: 'Anna',
    folder: 'Work',
    tasks: [
      {
        title: 'Weekly review',
        due: 5,
        repeats: 'WEEKLY',
        steps: ['Empty the inbox', 'Look at next week', 'Choose three things'],
      },
      { title: 'Remind the museum of its invoice', due: -2 },
      { title: 'Talk at the design evening', due: 18, at: 19 },
      ...plain(
        'Bring the portfolio up to date; Order paper samples; Sign up for the printing course; Scan the sketchbooks; Find a better desk lamp',
      ),
      ...plain(
        'Deliver the festival poster; Renew the insurance; Print new cards; Archive last year’s work; Thank the intern',
        true,
      ),
    ],
  },
  {
    name: 'Summer party',
    icon: ['glass', pink],
    owner: 'Bert',
    isShared: true,
    tasks: [
      {
        title: 'Draw the invitations',
        due: 11,
        who: ['Anna'],
        comments: [['Bert', '@Anna could the cat wear a hat on them?']],
      },
      { title: 'Warn the neighbours, then invite them', due: 14, who: ['Bert'] },
      { title: 'Food', steps: ['Three salads', 'Something for the grill', 'Watermelon', 'Lemon cake'] },
      ...plain(
        'Borrow two long tables; Untangle the fairy lights; A playlist that Grandma can dance to; Far more ice than last year; A plan for rain; Games for the children',
      ),
      ...plain('Pick a date; Count the chairs; Write the guest list', true),
    ],
  },
  {
    name: 'Film nights',
    icon: ['film', purple],
    owner: 'Bert',
    isShared: true,
    tasks: [
      { title: 'Cinema Paradiso', due: 5, at: 20.25, who: ['Anna', 'Bert'] },
      ...plain(`My Neighbour Totoro; Rear Window; The Apartment; Playtime; Roman Holiday; Tampopo; Local Hero; Paper Moon;
        The Lunchbox; Singin’ in the Rain; Perfect Days`),
      ...plain(
        'Amélie; Casablanca; Some Like It Hot; Modern Times; Paterson; Babette’s Feast; The Straight Story',
        true,
      ),
    ],
  },
  {
    name: 'Someday',
    icon: ['sun-o', orange],
    owner: 'Anna',
    isShared: true,
    tasks: [
      { title: 'See the northern lights', isStarred: true, notes: 'February, far north, with very good socks.' },
      ...plain(`Take the night train to Vienna; Learn to sail; Sleep in a lighthouse; Cycle along the Danube; Keep bees;
        Throw a bowl on a wheel; Walk across the Alps; Learn ten constellations; Build a tree house; Grow a lemon from a pip;
        Write down Grandma’s stories; Spend a winter by the sea; Learn to dance the tango; Make a book of our photos`),
      ...plain(
        'Swim in a mountain lake; Adopt a cat; Bake a loaf worth eating; Watch the sun rise from a summit; Plant an apple tree',
        true,
      ),
    ],
  },
  {
    name: 'Presents',
    icon: ['gift', pink],
    owner: 'Anna',
    tasks: [
      {
        title: 'Bert’s birthday',
        due: 24,
        repeats: 'YEARLY',
        steps: ['+Concert tickets', 'A guitar strap', 'Keep a straight face'],
      },
      { title: 'Flowers for Clara’s first day', due: 3 },
      ...plain(`A bird book for Dad; Warm slippers for Grandma; A kite for little Emil; Seeds for the neighbours;
        Frame the drawing for Mum; A jar of quince jelly for Marta; Buy ribbon and brown paper`),
      ...plain(
        'A wedding present for Tom and Ida; Knit the scarf; A puzzle for Aunt Rosa; Write the cards; Chocolates for the postman',
        true,
      ),
    ],
  },
  {
    name: 'Camping weekend',
    icon: ['tree', green],
    owner: 'Bert',
    isShared: true,
    tasks: [
      { title: 'Reserve the pitch by the stream', due: 7, who: ['Bert'] },
      { title: 'Put the tent up once at home', due: 19, who: ['Anna', 'Bert'], notes: 'We both remember why.' },
      ...plain(`Sleeping bags; Mats and the repair kit; Stove and gas; The small coffee pot; Head torches; Map of the valley;
        Something against midges; Playing cards; Matches in a dry box; Towels; Marshmallows; First-aid kit; A long piece of string`),
      ...plain(
        'Choose the weekend; Borrow Tom’s cool box; Wax the boots; Count the pegs; Look up the trains; Air the rucksacks; Buy a second spoon; Ask Clara to feed Miso',
        true,
      ),
    ],
  },
  {
    name: 'Band',
    icon: ['music', teal],
    owner: 'Bert',
    tasks: [
      { title: 'Rehearsal', due: 2, at: 19.5, repeats: 'WEEKLY', remindAt: 18 },
      { title: 'Set list for the street festival', due: 15, isStarred: true },
      ...plain(
        'Finish the song about the ferry; Learn the bridge properly; Find a drummer with a van; Agree on a name, again; Record a demo',
      ),
      ...plain('Pay for the room; Solder the broken cable; Copy the chords for everybody', true),
    ],
  },
];
