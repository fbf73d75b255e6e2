// The palm house on a rainy morning: what never changes. The rain falls between "outside" and "house". x runs from -660 to 1740.
import {seed,rnd,times,each,sin,cos,lerp,pt,lit,haze,M,TILT,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,poly,curve,trace,scatter,scallop,blob,ripple,tube,drum,turned,rock,shadow,glow,blossom} from './shapes.mjs';
import {EMERALD,JUNGLE,FRESH,BRASS,ORCHID,PALE,MANGO,SCARLET,BARK,frond,palm,fern,monstera,paddle,fan,clump,strelitzia,bromeliad,hibiscus,spray} from './palm-house-plants.mjs';

/**
 * Tones run from light to dark and are picked by position: the cornice takes JADE[2] for its band
 * and IRON[3] for its edge. The leaf palettes of the plants module run the other way, dark to
 * light, and have five tones, so an index means something else there.
 */
export const IVORY=['#FFFFFF','#FFF6E0','#C4C4B8','#4C7470'], JADE=['#9CF0C8','#22B088','#0C7468','#084444'];
const AIR='#B4D8DC', IRON=['#FFFFFA','#ECF8EC','#98C4C0','#3C7478'];
export const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
/**
 * The origin is the foot of the pot and the soil lies 36k above it. On the bench shelf at y=1074
 * with k=.62 that is about 1052, where bench roots its ferns.
 */
export const pot=(x,y,k,m,rim=m)=>at(x,y,k,turned(0,0,[[16,0],[24,16],[25,32]],m)+drum(0,-30,28,6,rim)+oval(0,-36,22,9,BARK[3]));

// ---------- the rotunda: angle 0 is its far side; t runs from the cornice (0) to the crown of the dome (1)
const MIDDLE=600, WIDE=700;
/**
 * Ten bays of 18 degrees fill the half circle from -90 to 90. The count 11 in RIBS, the 30 bars in
 * ribs and the pane angles in glasshouse are written for this width and must change with it.
 */
export const BAY=18;
/**
 * At t=0 the ring is half an ellipse with its far point at (600,530) and its ends at (-100,680)
 * and (1300,680). At t=1 the cosine terms vanish and every angle meets at (600,90). A negative t
 * gives NaN, because the sine is raised to a fractional power.
 */
export const dome=(a,t)=>[MIDDLE+WIDE*sin(a)*cos(t*90),680-150*cos(a)*cos(t*90)-590*sin(t*90)**1.15];
// The point on ring t of the dome from which a chain hangs at x.
export const above=(x,t)=>dome(Math.asin((x-MIDDLE)/(WIDE*cos(t*90)))*57.3,t);
export const wall=(a,down)=>{const [x,y]=dome(a,0);return [x,y+down]};
/**
 * The lower edge runs from a to b and the upper one back from b to a; with both in the same
 * direction the outline would cross itself.
 */
export const pane=(a,b,s,t)=>poly([...trace(q=>dome(lerp(a,b,q),s),4),...trace(q=>dome(lerp(b,a,q),t),4)]);
export const RIBS=times(11,i=>-90+i*BAY), RINGS=[0,.125,.25,.38,.53,.72];
/**
 * Thin bars come every 6 degrees, leaving out each third one, where a main rib stands. They stop
 * at the top ring, .72, while the main ribs go on to .94. Ring 0 is skipped because the cornice
 * lies there.
 */
export const ribs=()=>line(each(30,i=>i%3?curve(trace(t=>dome(-90+i*BAY/3,t*.72))):''),IRON[1],2.5,.85)+each(RINGS.slice(1),t=>tube(curve(trace(q=>dome(lerp(-90,90,q),t),13)),4,IRON))+each(RIBS,a=>tube(curve(trace(t=>dome(a,t*.94))),Math.abs(a)==90?20:9,IRON));
/**
 * The jade stroke is 6 narrower than the dark one below it, which leaves an edge of 3 on both
 * sides. The small rings shrink from a half-width of 6 on the far side to 1 at either end, where
 * the wall turns edge-on.
 */
export const cornice=()=>{const arc=down=>curve(trace(q=>wall(lerp(-90,90,q),down),15));return line(arc(10),IRON[3],32)+line(arc(10),JADE[2],26)+each(61,i=>oval(...wall(-90+i*3,10),5*cos(i*3-90)+1,5,'none',IRON[1],2))+tube(arc(-3),7,IRON)+tube(arc(24),5,IRON)};
// A window under a round arch, between two columns.
const bay=([x,y],[u,v])=>{const q=(s,down)=>[lerp(x,u,s),lerp(y,v,s)+down],r=Math.min(84,Math.abs(u-x)*.5),bow=(k,t)=>q(.5-.5*k*cos(t*180),30+r-r*k*sin(t*180));
  // The arch springs at 30+r below the cornice line and peaks at 30. A far bay is about 216 wide,
  // so r is capped at 84 and the arch is flattened; the outermost bays are about 34 wide and get
  // r=17. The first path fills only the wall above the arch, so the panes stay open to the view.
  return path(poly([q(0,20),...trace(t=>bow(1,t),13),q(1,20)]),IRON[2])+line(each([1,2,3],i=>poly([q(i/4,30+r),q(i/4,380)],''))+each([0,70,140,210],h=>poly([q(0,30+r+h),q(1,30+r+h)],''))+each(5,i=>poly([bow(.4,(i+1)/6),bow(1,(i+1)/6)],''))+curve(trace(t=>bow(.4,t))),IRON[1],3)+tube(curve(trace(t=>bow(1,t),9)),6,IRON)};
/**
 * The shaft starts 20 below the cornice line, so its top is hidden only if the cornice is painted
 * afterwards.
 */
const column=([x,y],r=9)=>box(x-r,y+20,2*r,400,round(IRON),IRON[3])+turned(x,y+60,[[r,0],[r+2,16],[r+9,32]],IRON)+drum(x,y+68,r+3,6,IRON);
/**
 * d is -1 for the left wing and 1 for the right. Roof bars lean towards the rotunda as they rise,
 * by 330 at the top.
 */
const wing=(from,d)=>{const xs=times(5,i=>from+d*i*165),up=(x,t)=>[x-d*330*t*t,680-760*sin(t*90)];
  // The clip follows the rotunda's outer rib, as -90*-d is 90 on the right and -90 on the left.
  // Without it the leaning roof bars would run across the dome.
  return clip(`M${from} 680`+each(12,(_,t)=>'L'+pt(dome(-90*-d,t)))+`V0H${MIDDLE+d*1400}V680Z`,line(each(18,i=>curve(trace(t=>up(from+d*i*55,t)))),IRON[1],2.5,.6)+each([560,440,320,200,90],y=>line(`M-660 ${y}H1740`,IRON[1],4,.8))+each(7,i=>tube(curve(trace(t=>up(from+d*i*165,t))),8,haze(IRON,.25,AIR))))
    +each(4,i=>bay([xs[i],680],[xs[i+1],680]))+each(xs,x=>column([x,680]))+line(`M${from} 690h${d*700}`,JADE[2],26)+each(28,i=>oval(from+d*i*25,690,5,5,'none',IRON[1],2))+tube(`M${from} 677h${d*700}M${from} 704h${d*700}`,6,IRON)};
const drops=()=>each(260,()=>{const x=rnd(-660,1740),y=rnd(60,800),r=rnd(3,6);return line(`M${pt([x,y-r])}q-3 ${-r*3} 0 ${-r*rnd(4,11)|0}`,'#FFFFFF',r*.6,.45)+oval(x,y,r,r*1.3,lin(['#6C98B8','#FFFFFF'],DOWN))});
/**
 * Paint order is depth: drops and wings lie behind the dome, columns cover the joints between
 * bays, and the cornice hides the column tops. Each bay reaches back from its rib to the one
 * before, hence RIBS.slice(1).
 */
const glasshouse=()=>{seed(2);return drops()+wing(MIDDLE-WIDE,-1)+wing(MIDDLE+WIDE,1)+fade(.12,path(poly(trace(t=>wall(lerp(-90,90,t),0),15).concat(trace(t=>dome(90,t),9),trace(t=>dome(-90,1-t),9))),'#E4FFF0'))
  +each([-90,-72,54,72],a=>fade(.6,path(pane(a,a+BAY,0,RINGS[2]),lin([JADE[0],JADE[1]],DOWN))))+each(RIBS.slice(1),a=>bay(wall(a-BAY,0),wall(a,0)))+each(RIBS,a=>column(wall(a,0),Math.abs(a)==90?15:9))+ribs()+cornice()
  +oval(MIDDLE,104,84,30,JADE[2],IRON[3],3)+oval(MIDDLE,104,72,23,'none',IRON[1],6)+turned(MIDDLE,150,[[2,0],[13,16],[8,28],[30,44]],BRASS)};

// ---------- outside
const cloud=(x,y,k)=>at(x,y,k,path(scallop(0,0,230,56,80),lin(['#C0D4EC','#7088BC'],DOWN)));
/**
 * Walls reach 40 below the ground point, so a house with h=34 has a wall 74 high whose foot can
 * sink behind the greenery that sky paints later.
 */
const town=(x,y)=>at(x,y,1,each([[-90,34],[-48,48],[44,40],[88,30]],([u,h])=>box(u-18,-h,36,h+40,'#C8D8E4')+path(`M${u-22} ${-h}l22-20 22 20Z`,'#A49CC8')+box(u-4,10-h,8,11,'#FFF0B4'))+box(-13,-84,26,120,'#D0DCE8')+path('M-17-84L0-136 17-84Z','#8C94C4'));
const sky=()=>{seed(1);return box(-660,0,2400,1100,lin([[0,'#3C5494'],[.2,'#5484B4'],[.45,'#7CB4CC'],[.68,'#C4DCD8']],DOWN))+glow(60,420,420,'#FFF4D0',.55)
  +blur(6,.7,each([[-480,330,1.2],[-60,190,1.3],[420,60,1.5],[900,230,1.2],[1330,350,1.1],[1560,120,1.5],[-420,40,1.4]],c=>cloud(...c)))
  +path(curve([[-660,640],[-380,580],[-80,640],[260,620],[620,660],[980,600],[1300,650],[1560,570],[1740,620]])+'V1100H-660Z',lin(['#6C8CC0','#7CB4C8'],[0,570,0,760],true))+town(-290,810)+town(1520,810)
  +each(17,i=>path(scallop(-660+i*150,880+rnd(-14,14),100,66,36),'#549CA4'))};
/**
 * The three envelopes share top and bottom but narrow from 66 to 18, so each leaves a stripe of
 * the one before showing.
 */
const balloon=()=>fade(.9,at(128,712,.52,line('M-13 52L-8 72M13 52L8 72',M.wood[3],2)+path('M-10 70H10L8 85H-8Z',M.wood[1],M.wood[2],2)
  +each([[66,M.rose],[44,M.cream],[18,M.rose]],([w,m])=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,body(haze(m,.15,AIR))))));

// ---------- the beds, and the round floor between them
export const FLOOR=[550,1235,620], rim=(a,r=0)=>[FLOOR[0]+(FLOOR[2]+r)*sin(a),FLOOR[1]+(FLOOR[2]+r)*cos(a)*TILT];
export const FLAG=['#FFEACC','#E4B48C','#A87470','#68445C'];
/**
 * Odd rings are turned by half a stone so that the joints don't line up. Ring j has 44+j*8 stones,
 * which keeps them from growing too wide further out.
 */
const flags=()=>box(-660,960,2400,960,lin([FLAG[2],FLAG[3]],DOWN))+each(14,j=>{const r=14+j*104,k=44+j*8;return each(k,i=>{const [a,b]=[i+j%2/2,i+j%2/2+1].map(n=>n*360/k),[x,y]=rim(a,r),stone=lit(FLAG,rnd(.42,.7)-(y-1100)/1500);
  // Stones out of view are dropped only after their rnd call, so these limits can be changed
  // without altering the shades of the others.
  return y<930||y>1930||Math.abs(x-540)>1330?'':path(poly([rim(a,r),rim(b,r),rim(b,r+104),rim(a,r+104)]),stone,lit(FLAG,.12-(y-1100)/1500),3.5)})});
const bed=points=>{const d=curve(points,true);return blur(6,.4,at(10,26,1,path(d,JUNGLE[0])))+at(0,14,1,path(d,FLAG[2],FLAG[3],16))+path(d,JUNGLE[1],FLAG[3],18)+line(d,FLAG[0],13)};
const jungle=()=>{seed(4);const mist=haze(EMERALD,.42,'#84C0C4'),wood=haze(BARK,.5,'#84B0B4');
  // Rows go from back to front. In the fern row y follows the curved front of the bed: x=520 gives
  // about 956, while x=1120 gives 1070 and is held at 1040. The 620 limit keeps the square root's
  // argument positive.
  return each([[-560,450,30,170],[-190,400,-40,150],[1370,450,10,160],[1690,420,-40,160]],([x,h,lean,r])=>palm(x,960,h,lean,r,mist,wood))
    +bed([[-760,930],[-100,900],[550,860],[1200,900],[1840,930],[1800,1040],[1260,1060],[1000,1040],[550,950],[100,1040],[-140,1060],[-720,1040]])
    +each([[600,880,-14],[690,850,0],[780,880,14]],([x,y,a])=>at(x,y,1,clump(paddle,0,0,1.12,JUNGLE),a))
    +each(21,i=>clump([paddle,fan][i%2],-650+i*120+rnd(-20,20),965-70*Math.max(0,cos((i-11)*13)),Math.abs(i-11)<2?1.1:rnd(.6,.72),JUNGLE))
    +each([[560,900],[690,880],[820,910]],([x,y])=>clump(monstera,x,y,1.15,JUNGLE))
    +each([[-600,1020,fan,.9],[-440,1025,monstera,.9],[-200,1030,fan,.8],[-50,1040,paddle,1.05],[90,1000,monstera,.95],[200,975,fan,.8],[470,945,monstera,.75],[900,975,fan,.8],[1020,1010,monstera,.9],[1150,1030,paddle,1.05],[1240,1040,monstera,1],[1350,1035,fan,.85],[1680,1025,monstera,1]],([x,y,kind,k])=>clump(kind,x,y,k,kind==paddle?FRESH:EMERALD))
    +each([[-520,1],[-130,-1],[10,1],[1110,-1],[1280,1],[1600,-1]],([x,d])=>strelitzia(x,1020,rnd(.85,1.05),d))
    +each([-640,-520,-380,-270,-130,10,130,250,410,520,640,760,870,990,1120,1250,1400,1500,1620,1720],(x,i)=>{const y=Math.abs(x-550)<620?1228-272*Math.sqrt(1-((x-550)/700)**2):1040;return i%3==1&&Math.abs(x-550)>520?bromeliad(x,Math.min(y,1040)-4,.85,i%2?ORCHID:SCARLET):fern(x,Math.min(y,1040),.72,i%2?EMERALD:FRESH)})
    +each([[44,940],[236,880],[204,846],[1090,950],[-300,960],[-400,940],[1400,960],[1450,935],[1690,950]],([x,y],i)=>hibiscus(x,y,rnd(19,25),i%3==1?MANGO:SCARLET))};

// ---------- the wings: cacti on the left; on the right the potting bench, a cat, and the guests' umbrellas
const CACTUS=['#C0F0A8','#58B884','#24786C','#14484C'];
const barrel=(x,y,r,m)=>shadow(x+8,y,r*1.1,r*.3)+each([1,.72,.3],k=>oval(x,y-r*.85,r*k,r*.9,body(CACTUS),CACTUS[k<1?2:3],2))+each(scatter(14,x,y-r*.8,r*.8,r*.7),p=>oval(...p,1.6,1.6,'#FFF6D0'))+blossom(x-r*.2,y-r*1.7,r*.36,m)+blossom(x+r*.3,y-r*1.62,r*.28,m);
const saguaro=(x,y,k)=>shadow(x+24,y,54*k,14*k)+at(x,y,k,tube('M0-90H-30Q-56-90-56-120V-176M0-130H30Q54-130 54-160V-204',30,CACTUS)+tube('M0-14V-250',46,CACTUS)+line('M-11 0V-256M10 0V-256M-56-116V-180M54-156V-208',CACTUS[2],2)+blossom(-6,-274,17,ORCHID)+blossom(56,-220,13,ORCHID)+blossom(-60,-192,13,MANGO));
/**
 * An angle of 0 also means no fruit, so the upright bottom pad stays bare.
 */
const pear=(x,y,k)=>at(x,y,k,each([[-34,-84,-34],[30,-92,24],[52,-140,30],[0,-34,0]],([u,v,a])=>at(u,v,1,oval(0,0,25,35,body(CACTUS),CACTUS[3])+each(scatter(7,0,0,17,25),p=>oval(...p,1.6,1.6,'#FFF6D0'))+(a?oval(0,-40,7,9,body(ORCHID),ORCHID[3],1.5):''),a)));
const desert=()=>{const d=curve([[-720,1200],[-440,1150],[-190,1210],[-140,1350],[-280,1470],[-700,1490]],true);
  return blur(6,.4,at(10,24,1,path(d,JUNGLE[0])))+at(0,14,1,path(d,FLAG[2],FLAG[3],16))+path(d,lin(['#FFE8B0','#ECB47C']),FLAG[3],18)+line(d,FLAG[0],13)+saguaro(-580,1260,.85)+pear(-260,1280,1)+saguaro(-410,1340,1.15)
    +rock(-520,1340,40)+rock(-330,1350,26)+barrel(-600,1410,44,MANGO)+barrel(-240,1390,38,ORCHID)+barrel(-310,1430,24,SCARLET)+bromeliad(-460,1430,1.1,MANGO)+each(scatter(26,-440,1380,230,70),p=>oval(...p,rnd(2,5),2,'#D09C70'))};
/**
 * The shadow is drawn outside the turned group, so it stays flat on the floor however far the
 * umbrella tips.
 */
const umbrella=(x,y,k,m,turn)=>shadow(x+10,y+56*k,84*k,18*k)+at(x,y,k,tube('M0 0V66q0 14-13 12',4,M.wood)+each([[84,m],[50,PALE],[18,m]],([w,c])=>path(`M${-w} ${14-w/7}C${-w} -44 ${-w*.4} -62 0-62S${w} -44 ${w} ${14-w/7}Q${w*.8} 0 ${w*.6} 8Q0 ${w>20?-6:2} ${-w*.6} 8Q${-w*.8} 0 ${-w} ${14-w/7}Z`,body(c),m[3],2))+tube('M0-63v-11',3,BRASS),turn);
const cat=(x,y)=>at(x,y,1,oval(0,-20,44,23,body(MANGO),MANGO[3])+line('M0-42q5 8 2 16M16-40q5 8 2 15M30-34q3 6 1 11',MANGO[2],4)+tube('M40-12Q46 10 30 34',9,MANGO)+path('M-56-26l0-24 14 10h10l14-10 0 24C-14 4-60 4-56-26Z',body(MANGO),MANGO[3])+line('M-50-22q4 4 8 0M-32-22q4 4 8 0M-39-14h4',MANGO[3],2));
const bench=()=>shadow(1490,1290,210,36)+tube('M1310 1280V1040M1640 1280V1040M1290 1304V1190M1660 1304V1190',12,M.wood)+box(1296,1074,358,13,body(M.wood),M.wood[3])+path('M1306 1160H1644L1676 1196H1274Z',M.wood[0],M.wood[3])+box(1274,1196,402,16,M.wood[1],M.wood[3])+box(1290,1262,370,11,M.wood[2],M.wood[3])
  +each(6,i=>pot(1334+i*56,1074,.62,M.clay)+(i%2?fern(1334+i*56,1052,.36):bromeliad(1334+i*56,1050,.55,i%4?MANGO:ORCHID)))+each(5,i=>pot(1340+i*66,1260,.7,M.clay))+pot(1340,1184,.9,JADE,BRASS)+spray(1340,1152,.7,1,PALE)+cat(1470,1190)
  +tube('M1612 1170l38-38M1562 1146q-26 4-2 30',5,BRASS)+drum(1588,1180,26,38,BRASS)+oval(1652,1130,7,10,BRASS[0],BRASS[3],2);
/**
 * Seed 6 governs the flags only, because jungle sets its own seed; desert and bench then carry on
 * from wherever jungle's draws end.
 */
const inside=()=>{seed(6);return flags()+oval(...FLOOR,FLOOR[2]*TILT,rad(['#DCD4A0','#B4B888','#749478']),FLAG[3],20)+oval(...FLOOR,FLOOR[2]*TILT,'none',FLAG[0],14)+jungle()+desert()+at(0,-90,1,bench())
  +at(0,-130,1,path(blob(1420,1486,190,40,9,.22),lin(['#D8F0F4','#88B8D4']),FLAG[2],2)+ripple(1410,1500,40)+umbrella(1320,1430,1.05,ORCHID,-48)+umbrella(1500,1440,1.15,JADE,44)+umbrella(1670,1410,.9,MANGO,-40))};

/**
 * Fern colour hangs on the coordinate: 220 and 400 divide by 20 and get JUNGLE, 690 and 870 get
 * EMERALD, so a small shift in x can recolour one.
 */
const border=()=>{seed(8);return path(scallop(-300,1920,560,170,90)+scallop(1400,1920,560,170,90),JUNGLE[0])+each([220,400,690,870],x=>fern(x,1800,1.3,x%20?EMERALD:JUNGLE))+each([[-600,1780,fan],[-330,1800,paddle],[-70,1790,fan],[1160,1790,paddle],[1430,1800,fan],[1690,1790,paddle]],([x,y,kind])=>clump(kind,x,y,kind==fan?1.4:1.05,JUNGLE))
  +each([-470,-190,60,1030,1300,1570],x=>fern(x,1740,1.5,EMERALD))+each([-520,-250,10,290,820,1070,1340,1620],(x,i)=>clump(monstera,x,i==3||i==4?2010:1960,1.7,i==2||i==5?EMERALD:JUNGLE))+spray(20,1900,1.9,1,ORCHID)+spray(1066,1910,1.9,-1,PALE)};
/**
 * The right-hand fronds mirror the left by 180-a, so -14 becomes 194.
 */
const boughs=()=>{seed(9);return each([[-120,20,1],[1200,10,-1]],([x,y,d])=>each([[-14,380,.42],[16,350,.56],[48,300,.46]],([a,l,t])=>frond(x,y,l,d>0?a:180-a,JUNGLE,t+.15,.6)))};

/**
 * A shaft widens to 1.7 times its top, 120 becoming 204, and fades out at both ends.
 */
const shafts=()=>blur(7,.2,each([[-420,120],[40,90],[210,150],[1130,110]],([x,w])=>path(`M${x-150} 300h${w}l${400+w*.5} 1050h${-w*1.7}Z`,lin([[0,'#FFFCE0',0],[.35,'#FFFCE0',1],[1,'#FFFCE0',0]],DOWN))));

/**
 * Entries are functions, so nothing is drawn until called. Painters that draw random numbers set
 * their own seed, so the order of the calls doesn't alter the picture.
 */
export const scenery={
  outside:{sky,balloon},
  house:{room:()=>glasshouse()+inside()+shafts()},
  front:{boughs,border}};
