import { labelField, type PlannedExtras, type PlannedValues } from './plantExtras';
import { plain, type PlannedList, type PlannedTask } from './plantList';

export interface TemplatePlan {
  /** Stored: never give one out again. */
  id: number;
  name: string;
  description: string;
  categoryId: number;
  backgroundId: number;
  /** With more than one, the template makes a folder. Each has the fields of a to-do list, so either app can use it. */
  lists: (PlannedList<PlannedTask & { values?: PlannedValues }> & PlannedExtras)[];
}

export const categoryPlans = [
  { id: 1, title: 'Home', description: 'For the things that keep a household going.' },
  { id: 2, title: 'Travel', description: 'So that nothing stays behind but the everyday.' },
  { id: 3, title: 'Work', description: 'From the first idea to the last loose end.' },
];

export const templatePlans: TemplatePlan[] = [
  {
    id: 1,
    name: 'Packing list',
    description: 'All that a week away needs, and what to do before you lock the door.',
    categoryId: 2,
    backgroundId: 101,
    lists: [
      {
        name: 'Packing list',
        icon: ['suitcase', '#1f8bd6'],
        tasks: [
          {
            title: 'Papers',
            steps: ['Passport or identity card', 'Tickets', 'Bookings', 'Insurance card', 'Some cash'],
          },
          {
            title: 'Clothes',
            steps: ['Shirts', 'Trousers', 'Underwear and socks', 'A warm layer', 'Rain jacket', 'Shoes for walking'],
          },
          { title: 'Wash bag', steps: ['Toothbrush', 'Medicines', 'Sun cream', 'Plasters'] },
          { title: 'Devices', steps: ['Chargers', 'Plug adapter', 'Headphones'] },
          ...plain('Something to read; Snacks and a water bottle; Leave a key with the neighbours'),
          {
            title: 'Before you leave',
            steps: ['Water the plants', 'Empty the bins', 'Close the windows', 'Turn the heating down'],
          },
        ],
      },
    ],
  },
  {
    id: 2,
    name: 'Moving house',
    description: 'Three lists that take you from giving notice to the first evening in the new place.',
    categoryId: 1,
    backgroundId: 104,
    lists: [
      {
        name: 'Before the move',
        icon: ['archive', '#d9822b'],
        tasks: [
          ...plain(
            'Give notice; Ask three movers for a price; Take the day off; Collect boxes; Sell or give away what stays behind',
          ),
          {
            title: 'Tell everybody the new address',
            steps: ['Employer', 'Bank', 'Insurances', 'Doctor', 'Subscriptions'],
          },
          ...plain('Order internet for the new place; Have the post forwarded'),
        ],
      },
      {
        name: 'Moving day',
        icon: ['truck', '#1f8bd6'],
        tasks: [
          {
            title: 'Pack a box for the first night',
            steps: ['Bedding', 'Towels', 'Kettle and cups', 'Chargers', 'Tools'],
          },
          ...plain('Read the meters in both places; Photograph the empty rooms; Feed the helpers; Hand over the keys'),
        ],
      },
      {
        name: 'Settling in',
        icon: ['home', '#2e9e5b'],
        tasks: plain(
          'Put your name on the letter box; Register the new address; Find the fuse box and the water tap; Meet the neighbours; Ask for the deposit',
        ),
      },
    ],
  },
  {
    id: 3,
    name: 'Dinner with friends',
    description: 'Plan ahead a little, and spend the evening at the table.',
    categoryId: 1,
    backgroundId: 151,
    lists: [
      {
        name: 'Dinner with friends',
        icon: ['cutlery', '#d6457d'],
        tasks: [
          ...plain('Settle on an evening; Ask what anybody cannot eat'),
          {
            title: 'Choose the menu',
            notes: 'Cook only one course at the last minute.',
            steps: ['Starter', 'Main course', 'Dessert'],
          },
          ...plain(
            'Do the shopping; Make the dessert the day before; Chill the drinks; Lay the table; Empty the dishwasher before they ring',
          ),
        ],
      },
    ],
  },
  {
    id: 4,
    name: 'Weekly review',
    description: 'Half an hour on Friday for a clear head on Monday.',
    categoryId: 3,
    backgroundId: 105,
    lists: [
      {
        name: 'Weekly review',
        icon: ['refresh', '#8a5cd6'],
        tasks: [
          { title: 'Empty every inbox', steps: ['Mail', 'Notes', 'Desk'] },
          ...plain(
            'Look back over the week’s calendar; Tick off what is done; Ask after what others owe you; Look at the next two weeks',
          ),
          { title: 'Choose three things for next week', notes: 'Only three. Give each a day.' },
        ],
      },
    ],
  },
  {
    id: 5,
    name: 'New project',
    description: 'The questions to settle first, and the steps that every project has.',
    categoryId: 3,
    backgroundId: 102,
    lists: [
      {
        name: 'New project',
        icon: ['rocket', '#1f8bd6'],
        tasks: [
          { title: 'Write the goal in one sentence', notes: 'Who is it for, and how will you know that it worked?' },
          { title: 'Agree on the frame', steps: ['Who decides', 'By when', 'Budget', 'What is left out'] },
          ...plain(
            'Name the three largest risks; Hold the first meeting; Make a rough first version; Show it to five people; Deliver; Look back together',
          ),
        ],
      },
    ],
  },
  {
    id: 6,
    name: 'Editorial plan',
    description: 'Every article, letter and video from the idea to the day it appears, with a view for each channel.',
    categoryId: 3,
    backgroundId: 107,
    lists: [
      {
        name: 'Editorial plan',
        icon: ['newspaper-o', '#d6457d'],
        fields: {
          Channel: labelField({ Blog: '#1f8bd6', Newsletter: '#8a5cd6', Video: '#d6457d' }),
          Step: labelField({ Idea: '#8e8e93', Draft: '#d9822b', Ready: '#2e9e5b' }),
          Hours: ['Number'],
          Link: ['Link'],
        },
        views: { Blog: ['Channel', 'Blog'], Newsletter: ['Channel', 'Newsletter'], Video: ['Channel', 'Video'] },
        tasks: [
          { title: 'Why we started', values: { Channel: 'Blog', Step: 'Ready', Hours: 4 } },
          { title: 'What is new this month', values: { Channel: 'Newsletter', Step: 'Draft', Hours: 2 } },
          { title: 'A day in the workshop', values: { Channel: 'Video', Step: 'Draft', Hours: 12 } },
          { title: 'Five questions that customers ask', values: { Channel: 'Blog', Step: 'Idea', Hours: 3 } },
          { title: 'The year in pictures', values: { Channel: 'Newsletter', Step: 'Idea', Hours: 3 } },
        ],
      },
    ],
  },
  {
    id: 7,
    name: 'Renovation budget',
    description: 'What each job should cost, what it has cost so far and what is left, room by room.',
    categoryId: 1,
    backgroundId: 103,
    lists: [
      {
        name: 'Renovation budget',
        icon: ['paint-brush', '#d9822b'],
        fields: {
          Room: labelField({ Kitchen: '#d9822b', Bathroom: '#1f8bd6', Hall: '#2e9e5b' }),
          Planned: ['Number'],
          Spent: ['Number'],
          Left: ['Formula', { formula: '{Planned} - {Spent}' }],
        },
        views: { Kitchen: ['Room', 'Kitchen'], Bathroom: ['Room', 'Bathroom'], Hall: ['Room', 'Hall'] },
        tasks: [
          { title: 'New worktop', values: { Room: 'Kitchen', Planned: 900, Spent: 840 } },
          { title: 'Lights under the cupboards', values: { Room: 'Kitchen', Planned: 150, Spent: 0 } },
          { title: 'Tile the shower', values: { Room: 'Bathroom', Planned: 1200, Spent: 450 } },
          { title: 'Replace the tap', values: { Room: 'Bathroom', Planned: 120, Spent: 135 } },
          { title: 'Paint the walls', values: { Room: 'Hall', Planned: 200, Spent: 0 } },
        ],
      },
    ],
  },
];
